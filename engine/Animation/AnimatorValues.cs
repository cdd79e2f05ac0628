namespace Vessel.Animation;

/// <summary>The numbers and switches by which the game steers an animator. Names become ids once; a frame has no time for texts.</summary>
public sealed class AnimatorValues
{
    private static readonly Dictionary<string, int> Ids = [];

    private float[] _values = new float[16];

    public static int IdOf(string name)
    {
        if (!Ids.TryGetValue(name, out var id))
            Ids.Add(name, id = Ids.Count);
        return id;
    }

    public float this[int id]
    {
        get => id < _values.Length ? _values[id] : 0;
        set
        {
            if (id >= _values.Length)
                Array.Resize(ref _values, Math.Max(id + 1, _values.Length * 2));
            _values[id] = value;
        }
    }

    /// <summary>Whether the trigger was pulled since it was last asked for.</summary>
    public bool Take(int trigger)
    {
        var isPulled = this[trigger] != 0;
        if (isPulled)
            this[trigger] = 0;
        return isPulled;
    }
}
