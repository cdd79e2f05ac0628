/*
 * Checks how durations, clock times, items, rooms and results turn into text while no language
 * file is loaded, so that a term comes back as itself and can be compared directly. SetUp binds
 * such a language manager into the static container before each test, where the code under test
 * finds it. One test looks at the terms themselves: it compares keys of the English file with the
 * string literals that FindStrings reads from two compiled assemblies.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.Json.Nodes;
using Ostrel;
using Ostrel.Testing;
using Tarvex.Core;
using TarvexLib;

namespace Game.Tests.app.Localization;

/// <summary>Without a language file, each term stands for itself.</summary>
public sealed class LangExtensionsTests
{
    private static readonly TarvexRefsWorld Refs = new();

    [SetUp]
    public void ForgetLanguage() =>
        QzInject.StaticContainer.Bind<ILangManager>(new LangManager(new TarvexNetwork(new TestLogger()), LangExtensions.langInfos, "en"));

    /// <summary>
    /// The cases fit ten ticks to a second: 36000 is an hour, 864000 a day, 900000 a day and an
    /// hour. Here 36610, which is 1 h 1 min 1 s, loses its second, and 9 still counts as seconds.
    /// </summary>
    [TestCase(36610, "ui.timespan.hm")]
    [TestCase(36000, "ui.timespan.h")]
    [TestCase(864000, "ui.timespan.d")]
    [TestCase(900000, "ui.timespan.dh")]
    [TestCase(610, "ui.timespan.ms")]
    [TestCase(9, "ui.timespan.s")]
    public void DurationIsWrittenInItsLargestParts(long ticks, string term) =>
        Assert.That(TimeHelper.FormatTimeSpan(ticks), Is.EqualTo(term));

    /// <summary>
    /// Minutes are cut, not rounded: 13.49 h is 13 h and 29.4 min, hence 13:29. The map goes down
    /// to the half hour, so that becomes 13:00.
    /// </summary>
    [TestCase(13.49f, "13:29", "13:00")]
    [TestCase(13.5f, "13:30", "13:30")]
    [TestCase(7.25f, "07:15", "07:00")]
    public void HourIsReadFromTheClock(float hour, string text, string onMap) =>
        Assert.That((TimeHelper.FormatDayTime(hour), TimeHelper.FormatMapDayTime(hour)), Is.EqualTo((text, onMap)));

    [Test]
    public void ItemIsCalledByItsTermItsPerkOrItsIdent()
    {
        Refs.perkInfoSpace.EnsureEntity(1).SetIdent("fists");
        ITarvexItemInfoEntity spring = Refs.itemInfoSpace.EnsureEntity(1).SetIdent("spring");
        ITarvexItemInfoEntity named = Refs.itemInfoSpace.EnsureEntity(2).SetIdent("spring").SetNameTerm("item.other");
        ITarvexItemInfoEntity book = Refs.itemInfoSpace.EnsureEntity(3).SetIdent("book").SetPerk(1, 2);
        // Perk 9 does not exist in Refs, whereas perk 1 was created above. The trailing space in
        // the first description below therefore comes from the known perk.
        ITarvexItemInfoEntity unknownBook = Refs.itemInfoSpace.EnsureEntity(4).SetIdent("book").SetPerk(9, 2);

        Assert.That(new[] { spring, named, book, unknownBook }.Select(item => item.GetName(Refs)),
            Is.EqualTo(new[] { "item.spring.name", "item.other", "item.book.name", "item.book.name" }));
        Assert.That((book.GetDesc(Refs), unknownBook.GetDesc(Refs)), Is.EqualTo(("item.book.desc ", "item.book.desc")),
            "the first one ends in a space");
    }

    [Test]
    public void EachRoomOfAHomeHasItsName() =>
        Assert.That(Enumerable.Range(1, 9).Select(tier => LangExtensions.GetHomeRoomName((uint)tier, isCraft: true)), Is.Unique.And.None.Empty);

    /// <summary>Terms of these two groups stand in the code as they are, so all of them must be found there.</summary>
    [Test]
    public void NobodyTranslatesATextOfTheScreensInVain()
    {
        var english = JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "assets", "langs", "LangEn.json")))!.AsObject();
        var terms = english.Select(text => text.Key).Where(term => term.StartsWith("ui.") || term.StartsWith("notify."));
        // Whole literals are compared, so a key put together at run time from pieces would be
        // reported here although it is shown.
        Assert.That(terms.Except(FindStrings(typeof(LangExtensions).Assembly)).Except(FindStrings(typeof(Lang).Assembly)), Is.Empty);
    }

    [Test]
    public void WhatNobodyNamedHasAGeneralText()
    {
        Assert.That(default(ITarvexMobInfoEntity).GetNick(), Is.EqualTo("ui.unknown_enemy"));
        Assert.That(CanPlaceBuildingResult.LowHomeTier.GetLang(), Is.Empty);
        Assert.That(CanAcceptStackResult.Ok.GetLang(), Is.EqualTo("notify.cant_action_now"));
        Assert.That(UserExtensions.CanConsumeResult.Ok.GetTerm(), Is.Null);
    }

    private static IReadOnlyList<string> FindStrings(Assembly code)
    {
        using var file = new PEReader(File.OpenRead(code.Location));
        var (strings, all) = (file.GetMetadataReader(), new List<string>());
        // Offset 0 of this heap holds the empty entry, so the first literal is at 1; a nil handle
        // marks the end.
        for (var place = MetadataTokens.UserStringHandle(1); !place.IsNil; place = strings.GetNextHandle(place))
            all.Add(strings.GetUserString(place));
        return all;
    }
}
