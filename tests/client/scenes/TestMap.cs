/*
 * Builds the map's world, its controller and the client core under them, over the data of
 * SmallWorld and a ManualTimer. The constructor goes from the core to the world and then to the
 * controller, because each takes the one before.
 */
using Ostrel.Net;
using Ostrel.Testing;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Tests.scenes;

/// <summary>The map's plane with the player on it, without a server.</summary>
internal sealed class TestMap
{
    private readonly TestLogger _log = new();

    public TestMap()
    {
        var timer = new ManualTimer();
        core = new TarvexCore(
            SmallWorld.Create(), timer, _log, new VeskNetClient(timer, _log, new VeskNetSocketFactory(), isBlocking: false),
            TarvexEnviroment.Production);
        world = new MapWorld(core, core.refs) { camera = new SceneObject("Camera").Add<Camera>(), scale = MapWorld.MaxMapScale };
        queue = new ReactiveNodeSystem(_log);
        controller = new MapControllerPresenter(world, locks, queue);
    }

    public TarvexCore core { get; }
    public MapWorld world { get; }
    /// <summary>
    /// Field initializers run before the constructor's body, so the locks exist when the controller
    /// takes them.
    /// </summary>
    public LockManager locks { get; } = new();
    public ReactiveNodeSystem queue { get; }
    public MapControllerPresenter controller { get; }
    public UserEntity me => (UserEntity)core.world.me;
    public PinInfoEntity Pin(uint id) => (PinInfoEntity)core.refs.pinInfo[id]!;
}
