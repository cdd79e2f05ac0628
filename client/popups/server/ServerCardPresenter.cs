/*
 * Holds what one row of the server popup shows. SetRegionAsync gives the card its region and fills
 * in ping and nickname once they arrive; the owning popup sets the selection and marks the fastest
 * of slow regions. Clicks go to the owner, which decides what they mean.
 */
using Ostrel;
using TarvexLib;

namespace Game;

/// <summary>One region: how far it is, and who the player is there.</summary>
public sealed class ServerCardPresenter(IReactiveNodeSystem queue, ServerPopupPresenter owner) : TarvexSingleReactivePresenter(queue)
{
    public const long GoodPingLimit = 150;

    private const long LongestPing = 999;

    private string? _regionName;
    private bool _isBestPingOverLimit;

    /// <summary>Without a region until it is loaded.</summary>
    public RegionInfo rI { get; private set; }

    public string serverNameLabel { get; private set; } = "";
    public string pingLabel { get; private set; } = "";
    public string nicknameLabel { get; private set; } = "";
    public bool isSelected { get; private set; }
    public bool isLoading { get; private set; }

    /// <summary>Whether the player is there now.</summary>
    public bool isActive => _regionName is not null && _regionName == owner.currentRegion;

    /// <summary>
    /// Goes by the name, which is set when loading starts, and not by rI, which comes at its end;
    /// so a row shows while it still loads.
    /// </summary>
    public bool isUsed => _regionName is not null;

    public string backClr => isSelected ? Colors.Default.GreenLight : Colors.Default.Unselected;
    public string serverNameClr => isSelected ? Colors.Default.GreenLight : Colors.Default.White;
    public string nicknameClr => isSelected ? Colors.Default.GreenLight : Colors.Default.GreyLight;
    /// <summary>
    /// The pattern is tested before the &amp;&amp;: a ping of 151 or of -1 is red unless this card
    /// is marked as the best, and 150 is still green.
    /// </summary>
    public string pingClr => rI.ping is > GoodPingLimit or -1 && !_isBestPingOverLimit ? Colors.Text.Red : Colors.Default.GreenLight;

    public async Task SetRegionAsync(string region, IAuthApi authApi)
    {
        (_regionName, isLoading) = (region, true);
        serverNameLabel = LangExtensions.GetRegionName(region);
        SetDirty();
        rI = await authApi.GetRegionInfo(region);
        // A negative ping is shown as the longest one: -1 and 1200 both give 999, while 87 stays
        // 87.
        pingLabel = ((int)(rI.ping < 0 ? LongestPing : Math.Min(rI.ping, LongestPing))).ToPooledString();
        nicknameLabel = rI.nick ?? "";
        isLoading = false;
        SetDirty();
    }

    public void SetSelected(bool isSelected)
    {
        this.isSelected = isSelected;
        SetDirty();
    }

    /// <summary>All are slow, but this one is the fastest of them.</summary>
    public void SetBestPingOverLimit()
    {
        _isBestPingOverLimit = true;
        SetDirty();
    }

    public void OnClicked() => owner.OnCardClicked(this);
}
