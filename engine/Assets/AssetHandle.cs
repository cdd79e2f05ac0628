namespace Vessel.Assets;

/// <summary>Keeps an asset loaded until it is released.</summary>
public sealed class AssetHandle<T> where T : class
{
    private Action? _release;

    internal AssetHandle(T asset, Action release) => (this.asset, _release) = (asset, release);

    public T asset { get; }

    /// <summary>Once; a second time does nothing.</summary>
    public void Release()
    {
        _release?.Invoke();
        _release = null;
    }
}
