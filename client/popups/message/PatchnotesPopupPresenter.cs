/*
 * Prepares the patch notes for the running version, with an OK button and a link to the news page.
 * The address is picked once, by language, when the popup is created.
 */
using TarvexLib;

namespace Game;

/// <summary>Tells once what a new build has brought.</summary>
public sealed class PatchnotesPopupPresenter : TarvexPopupPresenter
{
    private readonly PlatformController _platform;
    private readonly string _newsUrl;

    public PatchnotesPopupPresenter(PlatformController platform, ISoundManager sound, ILangManager lang, IReactiveNodeSystem queue)
        : base(sound, queue)
    {
        (_platform, _newsUrl) = (platform, lang.currentLangKey == "ru" ? Deployment.current.russianNewsUrl : Deployment.current.newsUrl);
        title = Lang.Tr(Terms.UiPatchnote, [platform.appVersion]);
        text = Lang.Tr(Terms.UiPatchnoteDesc, ["—".Paint(Colors.Default.GreenLight)]);
        blogBtn = new TarvexTextButtonPresenter(queue);
        blogBtn.SetText(Lang.Tr(Terms.UiPatchnoteBlogBtn));
        // A deployment may have no news address; the button is then hidden, so a click never opens
        // an empty one.
        blogBtn.SetVisible(_newsUrl.Length > 0);
        okBtn = new TarvexTextButtonPresenter(queue);
        okBtn.SetText(Lang.Tr(Terms.UiOkButton));
    }

    public string title { get; }
    public string text { get; }
    public TarvexTextButtonPresenter blogBtn { get; }
    public TarvexTextButtonPresenter okBtn { get; }

    protected override void OnAttached()
    {
        base.OnAttached();
        // OK takes the same path as closing the popup, as there is no answer to return.
        Bind(okBtn.onClick, OnCloseClicked);
        // Only opens the page; the notes stay on the screen until they are closed.
        Bind(blogBtn.onClick, () => _platform.OpenUrl(_newsUrl));
    }
}
