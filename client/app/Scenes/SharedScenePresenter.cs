using Ostrel;
using TarvexLib;

namespace Game;

public interface ISharedSceneView : ITarvexView
{
    /// <summary>Adds what shows the messages that float over all scenes.</summary>
    void InitViewSystems(CompoundSystem group, INotificationRegistry registry);
}

/// <summary>What lies over every scene: popups, banners and messages.</summary>
public sealed class SharedScenePresenter(TarvexAppFlow flow) : TarvexSinglePresenter<ISharedSceneView>
{
    public BannerPresenter banners { get; } = new(flow);
    public TooltipPresenter tip => flow.tip;
    public DamageVignettePresenter damageVignettePresenter { get; } = new();
    public Tutor tutor => flow.tutor;

    protected override void OnAttached()
    {
        base.OnAttached();
        var systems = new CompoundSystem();
        systems.Add(new BannerSystem(banners, flow.sceneManager, flow.popup));
        _view!.InitViewSystems(systems, flow.notificationRegistry);
        flow.sharedUpdateSystemContainer.SetSystem(systems);
    }
}
