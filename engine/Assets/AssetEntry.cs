namespace Vessel.Assets;

/// <summary>How to make one asset, and the asset itself while anybody holds it.</summary>
internal sealed class AssetEntry(string key, Func<Task<object>> make, string[] labels)
{
    private Task<object>? _loading;
    private int _holders;

    public string key { get; } = key;
    public bool isHeld => _holders > 0;

    public bool HasLabel(string label) => Array.IndexOf(labels, label) >= 0;

    /// <summary>Whoever comes while it is being made waits for the same one. After a failure the next one tries again.</summary>
    public async Task<object> Hold()
    {
        _holders++;
        try
        {
            return await (_loading ??= make());
        }
        catch
        {
            Release();
            _loading = null;
            throw;
        }
    }

    public void Release()
    {
        _holders--;
        if (_holders == 0)
            _loading = null;
    }
}
