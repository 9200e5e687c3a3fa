using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Platform;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>Writes who sends an upload: the signed-in player, as the tracking service knows players.</summary>
public abstract class StandardPropsStrategyBase
{
    /// <summary>False, and nothing written, while nobody is signed in.</summary>
    public abstract bool Write(JsonFragment request);

    /// <summary>The kind of device, as every upload names it.</summary>
    internal static string ClientId => ((int)DeviceInformation.Get().GetClientId()).ToString(CultureInfo.InvariantCulture);
}

/// <summary>By account, on the network that the player signed in with.</summary>
public sealed class Draft4StandardPropsStrategy(ServiceClientBase serviceClient) : StandardPropsStrategyBase
{
    public override bool Write(JsonFragment request)
    {
        var session = serviceClient.Session;
        if (!Preconditions.NotNull(session, "serviceClient.Session"))
        {
            return false;
        }

        request.With("overrideSnid", ((int)session!.Snid).ToString(CultureInfo.InvariantCulture))
            .With("qid", session.Qid.ToString())
            .With("clientId", ClientId);
        return true;
    }
}

/// <summary>By player id.</summary>
public class Draft5StandardPropsStrategy(ServiceClientBase serviceClient) : StandardPropsStrategyBase
{
    protected virtual Snid Network => Snid.Quarn;

    public override bool Write(JsonFragment request)
    {
        var session = serviceClient.Session;
        if (!Preconditions.True(session is { HasPlayerId: true }, "serviceClient.Session"))
        {
            return false;
        }

        request.With("overrideSnid", ((int)Network).ToString(CultureInfo.InvariantCulture))
            .With("playerId", session!.PlayerId.ToString())
            .With("clientId", ClientId);
        return true;
    }
}

/// <summary>By player id, for accounts of the identity service.</summary>
public sealed class QisStandardPropsStrategy(ServiceClientBase serviceClient) : Draft5StandardPropsStrategy(serviceClient)
{
    protected override Snid Network => Snid.QisGameAccount;
}
