/*
 * Numbers the scenes for reports; the loader builds template names from the member names.
 */
namespace Game;

public enum SceneType
{
    None = 0,
    Creation = 1,
    Arena = 2,
    Map = 3,
}
