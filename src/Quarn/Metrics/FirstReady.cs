using Quarn.Qdk.Services.Common;

namespace Quarn.Metrics;

internal static class FirstReady
{
    /// <summary>Runs the action once, when the client has a signed-in player for the first time.</summary>
    /// <param name="onDispose">Takes what is to be done when the listener goes before that.</param>
    public static void WhenFirstReady(this ServiceClientBase client, Action<Action> onDispose, Action action)
    {
        client.Ready += Run;
        onDispose(() => client.Ready -= Run);

        void Run(object? sender, EventArgs args)
        {
            client.Ready -= Run;
            action();
        }
    }
}
