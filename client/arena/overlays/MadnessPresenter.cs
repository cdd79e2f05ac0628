/*
 * Execute compares the agent's charm effect with isAnimated and acts only when the two differ, so
 * Start and Finish run once per change. Start blocks the banners, fades the scene's music out and
 * a looping sound in; Finish undoes all three. The view reads isAnimated and buffLabel from here.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface IMadnessView : ITarvexView
{
    void OnStart();
}

/// <summary>While a charm works, it has a music of its own, and banners wait.</summary>
public sealed class MadnessPresenter(ArenaScenePresenter scene, IBannerPresenter banners, ISoundManager sound, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter<IMadnessView>(queue), IExecuteSystem, ICleanupSystem
{
    /// <summary>
    /// Kept from Start so that Finish can stop the loop.
    /// </summary>
    private Packed<ISoundChannel> _madnessActivitySound;

    public bool isAnimated { get; private set; }

    /// <summary>What the charm does.</summary>
    public string buffLabel { get; private set; } = "";

    public void Execute()
    {
        var effect = scene.arenaWorld.myAgent.charmEffect;
        if (isAnimated && effect is null)
        {
            sound.Play(SoundName.MadnessEnd);
            Finish();
        }
        else if (!isAnimated && effect is not null && scene.arenaWorld.refs.itemInfo[effect.charmId]?.charm is { } charm)
            Start(charm);
    }

    /// <summary>
    /// Ends a charm that is still running without the closing sound, so that banners and music do
    /// not stay off.
    /// </summary>
    public void Cleanup()
    {
        if (isAnimated)
            Finish();
    }

    private void Start(ITarvexItemInfoCharm charm)
    {
        // Must be set before OnStart is called below, because the view copies the label there.
        buffLabel = charm.GetEffect();
        isAnimated = true;
        banners.SetBlocked(true);

        var isFemale = scene.arenaWorld.myAgent.look?.gender == Gender.Female;
        sound.Play(SoundName.GetSound(isFemale ? SoundName.MaddnessActivateFemale_Rnd : SoundName.MaddnessActivateMale_Rnd));
        _madnessActivitySound = sound.Play(SoundName.MaddnessActive, isLoop: true, volume: 0);
        _madnessActivitySound.instance?.FadeTo(1).Forget();
        scene.FadeMusicTo(0);
        _view?.OnStart();
    }

    private void Finish()
    {
        isAnimated = false;
        banners.SetBlocked(false);
        _madnessActivitySound.instance?.StopWithFade();
        scene.FadeMusicTo(1);
    }
}
