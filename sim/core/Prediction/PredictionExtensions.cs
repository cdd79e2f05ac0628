/*
 * Gives generic code one way to reach the prediction component of field, user and random entities,
 * which have no common typed access to it here. PredictionHelpers and MarkPredictionSystem work
 * through these methods. In the component, comps is indexed by component id and holds the tick of
 * the prediction, with Tick.Zero for none.
 */
namespace Tarvex.Core;

public static class PredictionExtensions
{
    private const string NoPrediction = "Space has no prediction comp";

    /// <summary>
    /// Null means that the entity has no prediction now; an entity of another kind throws. A new
    /// predicted kind needs an arm in all three switches.
    /// </summary>
    public static IPrediction? GetPredictionComp(this IEntity entity) => entity switch
    {
        FieldEntity field => field.predictionComp,
        UserEntity user => user.predictionComp,
        RandomEntity random => random.predictionComp,
        _ => throw new InvalidOperationException(NoPrediction),
    };

    public static IPrediction EnsurePredictionComp(this IEntity entity) => entity switch
    {
        FieldEntity field => field.EnsurePredictionComp(),
        UserEntity user => user.EnsurePredictionComp(),
        RandomEntity random => random.EnsurePredictionComp(),
        _ => throw new InvalidOperationException(NoPrediction),
    };

    public static void RemovePredictionComp(this IEntity entity)
    {
        switch (entity)
        {
            case FieldEntity field:
                field.RemovePredictionComp();
                break;
            case UserEntity user:
                user.RemovePredictionComp();
                break;
            case RandomEntity random:
                random.RemovePredictionComp();
                break;
            default:
                throw new InvalidOperationException(NoPrediction);
        }
    }

    /// <summary>
    /// With comps[3] at tick 120 the answer for 3 is true, and ApplyChanges leaves that component
    /// alone.
    /// </summary>
    public static bool IsCompPredicted(this IEntity entity, uint compId) =>
        entity.GetPredictionComp() is { } prediction && prediction.comps[compId] != Tick.Zero;

    /// <summary>
    /// True once each mark is back at zero; ActualizePrediction for groups then removes the
    /// component.
    /// </summary>
    public static bool IsEmpty(this IPrediction prediction) => Array.TrueForAll(prediction.comps, static tick => tick == Tick.Zero);
}
