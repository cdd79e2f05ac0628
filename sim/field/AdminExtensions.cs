namespace Tarvex.Core;

public static class AdminExtensions
{
    private const int BufferSize = 131072;

    /// <summary>All that is known of an entity, for developers.</summary>
    public static string ToJson(this ITarvexFieldEntity entity)
    {
        if (entity is not FieldEntity fieldEntity)
            return "";

        var stream = new VeskJsonWriteStream(BufferSize);
        stream.WriteEntity(fieldEntity);
        return stream.ToString();
    }
}
