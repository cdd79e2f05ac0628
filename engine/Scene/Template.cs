namespace Vessel.Scene;

/// <summary>
/// Builds objects of one kind. Nothing on them runs before the whole tree stands, so that a component finds its fields and neighbours.
/// </summary>
public sealed class Template(string name, Func<SceneObject> build)
{
    private static int _depth;

    private SceneObject? _sample;

    public string name { get; } = name;

    /// <summary>One that never comes to life: to look at, and to copy.</summary>
    public SceneObject sample => _sample ??= Build();

    internal static bool isBuilding => _depth > 0;

    /// <param name="parent">None for the top of the scene.</param>
    public SceneObject Create(Transform? parent = null) => Create(parent, null);

    internal SceneObject Create(Transform? parent, SceneObject? like)
    {
        var built = Build();
        if (like is not null)
        {
            built.name = like.name;
            built.SetActive(like.isActive);
            built.transform.CopyPlace(like.transform);
        }

        if (parent is null)
            built.Wake();
        else
            built.transform.SetParent(parent, keepsWorldPlace: false);
        return built;
    }

    private SceneObject Build()
    {
        _depth++;
        try
        {
            var built = build();
            built.name = name;
            built.BelongTo(this);
            return built;
        }
        finally
        {
            _depth--;
        }
    }
}
