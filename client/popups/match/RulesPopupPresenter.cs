/*
 * Supplies the texts of a rules popup: a title, an introduction and a list of rules. The base
 * class does all the work from translation keys, and each sealed class only hands it its own keys.
 * RulesPopupView reads the results when it attaches.
 */
using TarvexLib;

namespace Game;

/// <summary>An introduction, then the rules by number.</summary>
public abstract class BaseRulesPopupPresenter(ISoundManager sound, IReactiveNodeSystem queue, string title, string desc, params string[] terms)
    : TarvexPopupPresenter(sound, queue)
{
    public string titleLabel => Lang.Tr(title);
    public string descLabel => Lang.Tr(desc);
    /// <summary>
    /// Keys are taken two at a time as title and text, so the eight match keys give four rules and
    /// the ten trade keys give five. The number of keys must be even, or pair[1] throws. Translated
    /// once here, while the labels above are translated at each read.
    /// </summary>
    public IReadOnlyList<(string title, string text)> rules { get; } = [.. terms.Chunk(2).Select(pair => (Lang.Tr(pair[0]), Lang.Tr(pair[1])))];
}

public sealed class MatchRulesPopupPresenter(ISoundManager sound, IReactiveNodeSystem queue) : BaseRulesPopupPresenter(
    sound, queue, Terms.UiMatchRegisterRulesTitle, Terms.UiMatchRegisterRulesDesc1, Terms.UiMatchRegisterRulesDesc2Title,
    Terms.UiMatchRegisterRulesDesc2, Terms.UiMatchRegisterRulesDesc3Title, Terms.UiMatchRegisterRulesDesc3, Terms.UiMatchRegisterRulesDesc4Title,
    Terms.UiMatchRegisterRulesDesc4, Terms.UiMatchRegisterRulesDesc5Title, Terms.UiMatchRegisterRulesDesc5);

public sealed class TradeRulesPopupPresenter(ISoundManager sound, IReactiveNodeSystem queue) : BaseRulesPopupPresenter(
    sound, queue, Terms.UiTradeRulesTitleMain, Terms.UiTradeRulesDescMain, Terms.UiTradeRulesTitle1, Terms.UiTradeRulesDesc1,
    Terms.UiTradeRulesTitle2, Terms.UiTradeRulesDesc2, Terms.UiTradeRulesTitle3, Terms.UiTradeRulesDesc3, Terms.UiTradeRulesTitle4,
    Terms.UiTradeRulesDesc4, Terms.UiTradeRulesTitle5, Terms.UiTradeRulesDesc5);
