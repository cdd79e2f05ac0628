/*
 * Turns Citizen records into figures in a location. AddCitizens builds each one, finds the two
 * speakers of each talk by name and hands figures and conversations to the location view. Build
 * makes a full arena agent with things in hand and on its back, whereas BuildPasserBy makes a bare
 * figure for scenery. Both use Dress for anybody with a look, which leaves the mesh itself to
 * CitizenView.
 */
using System.Numerics;
using Game.Art;
using Game.Art.Items;
using Game.Art.Motion;
using Game.Art.Vavs;
using TarvexLib;
using Vessel.Animation;
using Vessel.Models;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <param name="yaw">In the scene, in degrees.</param>
/// <param name="look">None for whoever has a uniform.</param>
/// <param name="speeches">For whoever comes near; conversations have their own.</param>
internal sealed record Citizen(
    string name, Vector3 place, float yaw, DTAnimationIdle idle, DTAnimationAction[] actions, MeshInfo? look, string[] speeches)
{
    /// <summary>An item in the right hand.</summary>
    public string? held { get; init; }
    public string? bag { get; init; }
    /// <summary>
    /// Used only when look is null; a look wins over it.
    /// </summary>
    public string uniform { get; init; } = "NPC_Police_01";
}

/// <summary>Builds people who live in a place.</summary>
internal static class CitizenTemplates
{
    // An empty body: citizens are dressed before anybody sees them.
    private static readonly BodyModel Nobody = new(new MeshAssembly().Build(), new MeshAssembly().Build(), size: 1, WeaponStyle.Fists);

    /// <summary>Lets citizens move in, with all that they talk about.</summary>
    public static void AddCitizens(
        this LocationView location, IReadOnlyList<Citizen> citizens, IReadOnlyList<(string first, string second, string[][] dialogs)> talks)
    {
        // Names are the keys here, so two citizens of the same name would throw, as would a talk
        // that names somebody who is not in the list.
        var views = citizens.ToDictionary(citizen => citizen.name, Build);
        location.arenaOnlyAssets.AddRange(views.Values);
        foreach (var (first, second, dialogs) in talks)
        {
            // Terms with an even index go to the first speaker and odd ones to the second: of
            // three terms, the first speaker says 0 and 2 and the second says 1.
            var talk = new DowntownConversationView
            {
                dialogs = [.. dialogs.Select(terms => new ConversationDialog(
                    [.. terms.Select((term, i) => new ConversationSpeech(views[i % 2 == 0 ? first : second], term))]))],
            };
            location.conversationViews.Add(talk);
            location.sceneObject.Add(talk);
        }

        foreach (var view in views.Values)
            location.sceneObject.children.Add(view.sceneObject);
    }

    /// <summary>Somebody who has no part in the game.</summary>
    public static SceneObject BuildPasserBy(MeshInfo look, out Animator animator)
    {
        var body = new SceneObject("Passer-by");
        animator = body.AddFigure(Nobody);
        // The order of the children decides here: the first skinned mesh is taken as the surface
        // and the second as the outline. A figure with fewer than two would throw.
        var skins = body.children.Select(child => child.Get<SkinnedMeshRenderer>()).OfType<SkinnedMeshRenderer>().ToArray();
        body.Add(Dress(look, skins[0], skins[1]));
        return body;
    }

    private static CitizenView Dress(MeshInfo look, SkinnedMeshRenderer surface, SkinnedMeshRenderer outline)
    {
        var dress = new CitizenView { sm = surface, outlineSm = outline };
        // Fill writes into the lists that CitizenView reads once in OnStart, so it has to happen
        // while the figure is being built.
        look.Fill(dress.meshes, dress.colors);
        return dress;
    }

    private static DowntownCitizenView Build(Citizen citizen)
    {
        var body = AgentTemplates.Build(citizen.look is null ? Characters.Build(citizen.uniform) : Nobody);
        (body.name, body.transform.localPosition, body.transform.localEuler) = (citizen.name, citizen.place, new Vector3(0, citizen.yaw, 0));
        var agent = body.Get<ArenaAgentView>()!;
        agent.animator.table = CitizenClips.Table;
        // Somebody in uniform already got a finished body above and needs no CitizenView.
        if (citizen.look is { } look)
        {
            body.Add(Dress(look, agent.meshRenderer, agent.outlineMeshRenderer));
        }

        if (citizen.held is not null)
            Hang(citizen.held, agent.grabRightTransform);
        if (citizen.bag is not null)
            Hang(citizen.bag, agent.bagRoot);
        // The agent's own animator is passed on, so idling and actions move the very body that was
        // dressed above.
        return body.Add(new DowntownCitizenView
        {
            assetView = agent, animator = agent.animator, speechPool = citizen.speeches, defaultIdleAnimation = citizen.idle,
            actionAnimations = citizen.actions,
        });
    }

    private static void Hang(string item, Transform from)
    {
        var thing = ThingTemplates.Show(ItemModels.Build(item));
        thing.Get<MeshRenderer>()!.parts = DrawParts.Shadow | DrawParts.Outline;
        // The item gives up its world place and sits relative to the hand or the bag root.
        thing.transform.SetParent(from, keepsWorldPlace: false);
    }
}
