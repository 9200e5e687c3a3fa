using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Authentication;

/// <summary>Keeps the tokens as a JSON list in the preferences, which have to be protected ones.</summary>
public sealed class SsoTokenStorePreferences(PreferencesBase preferences, string appId, string preferencesKey = SsoTokenStorePreferences.DefaultPreferencesKey)
    : SsoTokenStoreBase
{
    public const string DefaultPreferencesKey = "quarn_sso_tokens_v2";

    private readonly string key = $"{preferencesKey}_{appId}";
    private bool isDisposed;

    private bool IsUsable => Preconditions.False(isDisposed, "isDisposed");

    public override IReadOnlyList<SsoTokenInfo>? Get()
    {
        if (!IsUsable)
        {
            return null;
        }

        var text = preferences.GetString(key);
        try
        {
            return text.Length == 0 ? [] : [.. JsonReaderUtils.ParseList(new JsonReader(text), SsoTokenInfo.Parse)?.OfType<SsoTokenInfo>() ?? []];
        }
        catch (Exception exception)
        {
            // The next sign-in brings another token. Until then the player must be able to sign out.
            Log<SsoTokenStorePreferences>.Error(exception, "The stored sign-on tokens can't be read.");
            return [];
        }
    }

    public override void Save(SsoTokenInfo ssoTokenInfo)
    {
        if (!Preconditions.NotNull(ssoTokenInfo, "ssoTokenInfoToSave") || Get() is not { } stored)
        {
            return;
        }

        var tokens = stored.ToList();
        var known = tokens.FindIndex(t => t.UserAccount?.Id == ssoTokenInfo.UserAccount?.Id);
        if (known < 0)
        {
            tokens.Add(ssoTokenInfo);
        }
        else
        {
            tokens[known] = ssoTokenInfo;
        }

        Write(tokens);
    }

    public override void Delete(Qid quarnAccountId)
    {
        if (Get() is { } stored)
        {
            Write(stored.Where(t => t.UserAccount?.Id != quarnAccountId));
        }
    }

    public override void DeleteAll()
    {
        if (IsUsable)
        {
            preferences.DeleteKey(key);
            preferences.Save();
        }
    }

    protected override void Dispose(bool disposing) => isDisposed |= disposing;

    private void Write(IEnumerable<SsoTokenInfo> tokens)
    {
        preferences.SetString(key, Json.Serialize(tokens.Select(static t => t.ToJson())));
        preferences.Save();
    }
}
