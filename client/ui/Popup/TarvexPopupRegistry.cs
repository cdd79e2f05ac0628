using Ostrel;

namespace TarvexLib;

/// <summary>Knows the container of each kind of popup.</summary>
public sealed class TarvexPopupRegistry(IQzLogger logger)
{
    private readonly Dictionary<Type, TarvexPopupContainer> _linkedContainers = [];
    private readonly List<TarvexPopupContainer> _containers = [];

    /// <summary>Each one once, also if it serves several kinds.</summary>
    public IReadOnlyList<TarvexPopupContainer> containers => _containers;

    public void BindPopup<TPresenter>(TarvexPopupContainer container) where TPresenter : TarvexPopupPresenter
    {
        _linkedContainers[typeof(TPresenter)] = container;
        if (!_containers.Contains(container))
            _containers.Add(container);
    }

    /// <summary>For a popup that looks like the one that it derives from.</summary>
    public void BindPopup<TPresenter, TPresenterDerived>(TarvexPopupContainer container)
        where TPresenter : TarvexPopupPresenter
        where TPresenterDerived : TPresenter =>
        BindPopup<TPresenterDerived>(container);

    public TarvexPopupContainer? GetContainer(TarvexPopupPresenter presenter)
    {
        var type = presenter.GetType();
        if (_linkedContainers.TryGetValue(type, out var container))
            return container;

        logger.LogError($"Container for presenter {type.Name} not found");
        return null;
    }
}
