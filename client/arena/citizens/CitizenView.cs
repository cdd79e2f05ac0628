/*
 * On start, builds one mesh with an outline from the listed parts and colours and sets it on both
 * renderers; the lists must be filled before that, as later changes are not picked up here.
 */
using Ostrel;
using TarvexLib;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Dresses a citizen in parts and colours that players wear, too.</summary>
public sealed class CitizenView : Component
{
    private QzInject.Lazy<TarvexAppView> _view;

    public required SkinnedMeshRenderer sm { get; init; }
    public required SkinnedMeshRenderer outlineSm { get; init; }

    public List<string> meshes { get; } = [];
    public List<string> colors { get; } = [];

    protected override void OnStart() => MeshExtensions.BuildAndSetMeshWithOutline(sm, outlineSm, _view.instance!.meshProvider, meshes, colors);
}
