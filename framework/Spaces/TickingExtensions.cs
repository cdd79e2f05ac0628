namespace Ostrel;

/// <summary>Receives a mismatch that a comparison of two spaces found.</summary>
public interface IValidateContext
{
    void LogIssue(string message, string src, string dst);
}

public static class TickingExtensions
{
    /// <summary>Whether the object changed in its current tick.</summary>
    public static bool IsChanged(this ITickChanging tc) => tc.changedTick >= tc.currentTick;

    /// <summary>Whether two spaces of one class are equal. Spaces without changes in this tick are taken as equal.</summary>
    public static bool Validate(this ITickingSpace dstSpace, ITickingSpace srcSpace, IValidateContext? context = null)
    {
        if (!dstSpace.IsChanged() && !srcSpace.IsChanged())
            return true;

        for (uint id = 1; id <= Math.Max(dstSpace.maxEntityId, srcSpace.maxEntityId); id++)
        {
            var (dst, src) = (dstSpace.GetEntity(id), srcSpace.GetEntity(id));
            if (dst is null && src is null)
                continue;

            if (dst is null || src is null)
            {
                context?.LogIssue(dstSpace.GetType().Name, src?.id.ToString() ?? "null", dst?.id.ToString() ?? "null");
                return false;
            }

            if (!dst.Validate(src, context))
                return false;
        }

        return true;
    }

    public static bool Validate(this ITickingEntity dstEntity, ITickingEntity srcEntity, IValidateContext? context = null)
    {
        if (!dstEntity.IsChanged() && !srcEntity.IsChanged())
            return true;

        for (uint compId = 1; compId <= srcEntity.space.maxComponentId; compId++)
        {
            var (dst, src) = (dstEntity.GetComponent(compId) as ITickSyncable, srcEntity.GetComponent(compId) as ITickSyncable);
            if (dst is null != src is null || dst is not null && !dst.Validate(src!))
                return false;
        }

        return true;
    }
}
