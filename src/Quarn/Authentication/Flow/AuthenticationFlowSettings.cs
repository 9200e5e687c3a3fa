/*
 * Holds the options of the sign-in flow, together with a builder for them. The builder starts
 * either from callbacks and its own defaults, or from existing settings that replace those
 * defaults. Build makes a new object each time, but that object stays changeable, and
 * AuthenticationFlow looks up the callbacks in it at each use.
 */
using Quarn.Core.ErrorHandling;

namespace Quarn.Authentication;

/// <summary>What the program wants of its sign-in.</summary>
public sealed class AuthenticationFlowSettings
{
    private const string DefaultLocale = "en_US";

    /// <summary>Decides about an account that was found without asking the player. Without it nobody looks for one.</summary>
    public Func<FrictionlessRecovery, Task<FrictionlessRecoveryChoice>>? HandleFrictionlessRecovery { get; set; }

    /// <summary>The language of the service's mail.</summary>
    public string? Locale { get; set; }

    public Func<string, Task<bool>>? ConfirmCreateAccount { get; set; }

    /// <summary>
    /// False on a plain settings object, whereas the builder starts with true.
    /// </summary>
    public bool VerifyOnCreate { get; set; }

    /// <summary>Keeps no token for the maker's other programs.</summary>
    public bool DisableSso { get; set; }

    /// <summary>Sent along when accounts are made, found and changed.</summary>
    public IReadOnlyDictionary<string, string>? CustomAttributes { get; set; }

    /// <summary>
    /// When null, AuthenticationFlow falls back to callbacks that cancel its prompts.
    /// </summary>
    public AuthenticationFlowCallbacksBase? AuthFlowCallbacks { get; set; }

    public void ChangeLocale(string locale) => Locale = locale;

    public sealed class Builder
    {
        /// <summary>
        /// Gives the same answer whatever was found. Because it isn't null, settings from a builder
        /// look for an account by default, which plain settings don't.
        /// </summary>
        private static readonly Func<FrictionlessRecovery, Task<FrictionlessRecoveryChoice>> Recover =
            static _ => Task.FromResult(FrictionlessRecoveryChoice.RecoverOrCreateAttached);

        public Builder(AuthenticationFlowCallbacksBase callbacks)
        {
            if (Preconditions.NotNull(callbacks, "callbacks"))
            {
                AuthFlowCallbacks = callbacks;
            }
        }

        /// <summary>Begins with other settings. Without a locale they count as none.</summary>
        public Builder(AuthenticationFlowSettings settings)
        {
            // Both checks run before anything is copied, and the null-conditional access lets them
            // run on null settings too. If either fails, the builder keeps its defaults and has no
            // callbacks.
            var checks = new MultiPreconditions();
            checks.NotNull(settings, "settings");
            checks.NotNullOrEmpty(settings?.Locale, "locale");
            if (checks.IsSuccessful)
            {
                AuthFlowCallbacks = settings!.AuthFlowCallbacks;
                // A null here replaces the default handler, so a search that was switched off
                // stays off.
                HandleFrictionlessRecovery = settings.HandleFrictionlessRecovery;
                Locale = settings.Locale;
                DisableSso = settings.DisableSso;
                VerifyOnCreate = settings.VerifyOnCreate;
                CustomAttributes = settings.CustomAttributes;
            }
        }

        public Func<FrictionlessRecovery, Task<FrictionlessRecoveryChoice>>? HandleFrictionlessRecovery { get; set; } = Recover;

        public Func<string, Task<bool>>? ConfirmCreateAccount { get; set; }

        public bool VerifyOnCreate { get; set; } = true;

        public bool DisableSso { get; set; }

        public IReadOnlyDictionary<string, string>? CustomAttributes { get; set; }

        public AuthenticationFlowCallbacksBase? AuthFlowCallbacks { get; set; }

        public string? Locale { get; set; } = DefaultLocale;

        /// <summary>
        /// The attributes are passed on by reference, so settings from the same builder share one
        /// dictionary.
        /// </summary>
        public AuthenticationFlowSettings Build() => new()
        {
            HandleFrictionlessRecovery = HandleFrictionlessRecovery,
            Locale = Locale,
            AuthFlowCallbacks = AuthFlowCallbacks,
            DisableSso = DisableSso,
            VerifyOnCreate = VerifyOnCreate,
            CustomAttributes = CustomAttributes,
        };
    }
}
