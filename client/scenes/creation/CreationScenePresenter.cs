using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>Gives a new player a character.</summary>
public sealed class CreationScenePresenter(ITarvexCore core, TarvexAppFlow flow) : ScenePresenter<CreationSceneView>
{
    private const uint Perk = 11;

    // Somebody else may have the name.
    private const int Attempts = 5;

    protected override void OnAttached()
    {
        base.OnAttached();
        core.ops.SendEvent(ClientEvent.CreationScreen);
        Create().Forget();
    }

    private async Task Create()
    {
        var random = new QzRandom();
        for (var i = 0; i < Attempts; i++)
        {
            var gender = random.Element([Gender.Male, Gender.Female]);
            if (await core.ops.CreatePlayer($"Vav{random.Element(Enumerable.Range(1000, 9000).ToArray())}", gender, 0, 0, 0, 0, Perk))
                return;
        }

        flow.logger.LogError("The server gives no character");
    }
}
