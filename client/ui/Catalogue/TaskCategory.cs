/*
 * Sorts tasks by their state, from which Const.GetColorByTaskCategory picks a colour.
 */
namespace TarvexLib;

public enum TaskCategory
{
    Active = 0,
    Temporary = 1,
    Completed = 2,
}
