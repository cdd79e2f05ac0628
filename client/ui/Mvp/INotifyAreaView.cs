using System.Numerics;

namespace TarvexLib;

/// <summary>A view that has places where messages about it appear.</summary>
public interface INotifyAreaView
{
    /// <param name="notifyType">A value of the screen's own enumeration; without one, the view's usual place.</param>
    Vector3 GetNotifyPos(Enum? notifyType = null);
}

public static class TarvexSinglePresenterExtensions
{
    /// <summary>Zero if no view says a place.</summary>
    public static Vector3 GetNotifyPos<TView>(this TarvexSinglePresenter<TView> presenter, Enum? notifyType = null)
        where TView : class, ITarvexView =>
        (presenter.view as INotifyAreaView)?.GetNotifyPos(notifyType) ?? default;
}
