using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>One kind of popup: who decides in it, how it looks, and whether it lies above the loading screens.</summary>
public sealed record PopupKind(string name, Func<SceneObject> build, bool isOnTop, Action<TarvexPopupRegistry, TarvexPopupContainer> bind)
{
    public static PopupKind Of<TPresenter>(Func<SceneObject> build, bool isOnTop = false) where TPresenter : TarvexPopupPresenter =>
        new(typeof(TPresenter).Name.Replace("Presenter", ""), build, isOnTop,
            (registry, container) => registry.BindPopup<TPresenter>(container));
}
