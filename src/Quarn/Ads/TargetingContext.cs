using Spirefold.Engine;

namespace Quarn.Ads;

/// <summary>Whom a session's advertisements are for.</summary>
public sealed class TargetingContext
{
    public string AppNetworkUserId
    {
        set => Call("setAppNetworkUserId", value);
    }

    public string PlayerId
    {
        set => Call("setPlayerId", value);
    }

    public string QLiveId
    {
        set => Call("setQLiveId", value);
    }

    public string QLiveToken
    {
        set => Call("setQLiveToken", value);
    }

    public string FacebookId
    {
        set => Call("setFacebookId", value);
    }

    public string FacebookToken
    {
        set => Call("setFacebookToken", value);
    }

    public string HvlId
    {
        set => Call("setHvlId", value);
    }

    public string HvlToken
    {
        set => Call("setHvlToken", value);
    }

    internal NativeInterface.NativeHandle Handle { get; } = new(new NativeObject(NativeInterface.EngineTargetingContextClass));

    public void UserAuthInfo(string snId, string snQid, string snAuthToken) => Call("setUserAuthInfo", snId, snQid, snAuthToken);

    public void AddTargetingParameter(TargetingParameter parameter) => Call("addGlobalTargetingParameter", parameter.Key, parameter.Value);

    public void RemoveTargetingParameter(string key) => Call("removeGlobalTargetingParameter", key);

    public void RemoveTargetingParameters() => Call("removeAllGlobalTargetingParameters");

    private void Call(string method, params object?[] arguments) => Handle.NativeObject?.Call(method, arguments);
}

public readonly record struct TargetingParameter(string Key, string Value);
