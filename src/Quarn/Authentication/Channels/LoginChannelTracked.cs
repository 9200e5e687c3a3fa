using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>Counts what a channel does.</summary>
public sealed class LoginChannelTracked(LoginChannelBase channel, AuthenticationFlowTrackingBase tracking) : LoginChannelBase
{
    public override AuthenticationMethod AuthenticationMethod => channel.AuthenticationMethod;

    public override bool SupportsFrictionless => channel.SupportsFrictionless;

    public override Task<bool> IsAuthenticated => channel.IsAuthenticated;

    public override Task<Result<LoginCredentials, LoginChannelErrorInfo>> Login() => Track(TrackFlowState.Connect, channel.Login);

    public override Task<Result<LoginCredentials, LoginChannelErrorInfo>> LoginFrictionless() =>
        Track(TrackFlowState.ConnectFrictionless, channel.LoginFrictionless);

    public override Task<Result<LoginChannelErrorInfo>> Logout() => Track(TrackFlowState.Logout, channel.Logout);

    private async Task<T> Track<T>(TrackFlowState state, Func<Task<T>> operation)
        where T : Result<LoginChannelErrorInfo>
    {
        tracking.FlowStep(AuthenticationMethod, state, TrackPromptAction.Submit);
        var result = await operation();
        if (result.PeekSuccessful())
        {
            tracking.FlowStep(AuthenticationMethod, state, TrackPromptAction.Success);
        }
        else if (result.ErrorValue.LoginChannelFailure is LoginChannelFailure.Canceled)
        {
            tracking.FlowStep(AuthenticationMethod, state, TrackPromptAction.Cancel);
        }
        else
        {
            tracking.FlowStep(AuthenticationMethod, state, TrackPromptAction.Fail, result.ErrorValue.LoginChannelFailure.ToString());
        }

        return result;
    }
}
