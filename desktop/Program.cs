using Game.Art.Places;
using Tarvex.Desktop;
using Tarvex.Desktop.Sheets;

if (args is not ["--sheets", var folder, .. var only])
{
    Console.WriteLine("The game itself is still missing. ./play --sheets FOLDER draws pictures of its art.");
    return 0;
}

if (!DesktopWindow.TryOpen("Art", 1280, 720, frameCap: 0, isSmooth: true, out var window, out var problem))
{
    Console.Error.WriteLine(problem);
    return 1;
}

using (window)
{
    Directory.CreateDirectory(folder);
    var studio = new Studio(window, folder);
    var sheets = new Sheets(studio);
    Dictionary<string, Action> pictures = new()
    {
        ["vavs"] = sheets.TakeVavs, ["felted"] = sheets.TakeFelted, ["motion"] = sheets.TakeMotion, ["icons"] = sheets.TakeIcons,
        ["clothesline-farm"] = () => studio.ShootPlace("clothesline-farm", ClotheslineFarm.Build(), ClotheslineFarm.AddFight),
        ["dye-works"] = () => studio.ShootPlace("dye-works", DyeWorks.Build()),
        ["steam-heights"] = () => studio.ShootPlace("steam-heights", SteamHeights.Build()),
        ["pegtown"] = () => studio.ShootPlace("pegtown", Pegtown.Build()),
        ["home"] = () => studio.ShootPlace("home", Home.Build()),
        ["airing-cupboard"] = () => studio.ShootPlace("airing-cupboard", AiringCupboard.Build()),
    };
    foreach (var (name, take) in pictures)
    {
        if (only.Length == 0 || only.Contains(name))
            take();
    }
}

return 0;
