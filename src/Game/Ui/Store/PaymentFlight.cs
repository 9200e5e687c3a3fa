using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What is paid flies from its counter to the price, the other way round than a reward.</summary>
internal static class PaymentFlight
{
    private const int Icons = 6;
    private const float SecondsBetween = 0.05f;

    /// <returns>Ends when all have landed.</returns>
    public static Task Show(string currency, SceneObject price)
    {
        var context = UIContext.Instance;
        if (context.FindDooberParams(currency) is not { DooberTargeting.EndTarget: { } counter } usual)
        {
            return Task.CompletedTask;
        }

        var flight = usual.Shower(new DooberSpawnParameters { NumDoobersToSpawn = Icons, DoobersPerSpawn = 1, DelayBetweenSpawns = SecondsBetween });
        flight.OverrideTargetingParameters(counter, price);
        var landed = new TaskCompletionSource();
        GameComponent.Instance.StartRoutine(Fly());
        return landed.Task;

        IEnumerator Fly()
        {
            yield return context.SpawnDoobers(flight);
            landed.SetResult();
        }
    }
}
