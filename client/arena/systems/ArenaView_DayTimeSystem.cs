using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Lets the day pass over the location.</summary>
public sealed class ArenaView_DayTimeSystem(ITarvexWorld world, WeatherControl weather) : IExecuteSystem
{
    public void Execute() => weather.SetHour(AdminSettings.isTimeOverriden ? AdminSettings.hour : world.GetDayTime());
}
