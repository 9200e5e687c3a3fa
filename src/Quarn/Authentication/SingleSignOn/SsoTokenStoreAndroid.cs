using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;

namespace Quarn.Authentication;

/// <summary>The border to the store that the maker's programs on a telephone share. A token is the JSON text of its <see cref="SsoTokenInfo"/>.</summary>
public abstract class SsoTokenStoreCrossPackageAggregator
{
    public abstract IEnumerable<string> Get();

    public abstract void Save(string ssoTokenInfo);

    public abstract void Delete(long quarnAccountId);

    public abstract void DeleteAll();

    public abstract void Close();
}

/// <summary>The tokens in a telephone's shared store. What its system refuses is logged, and then there are none.</summary>
/// <remarks>Offered to other programs: a desktop has no such store.</remarks>
public sealed class SsoTokenStoreAndroid : SsoTokenStoreBase
{
    private SsoTokenStoreCrossPackageAggregator? nativeSsoTokenStore;
    private bool isDisposed;

    public SsoTokenStoreAndroid(Func<SsoTokenStoreCrossPackageAggregator> getNativeTokenStore) =>
        Try("GetNativeTokenStore", () => nativeSsoTokenStore = getNativeTokenStore());

    private bool IsUsable => Preconditions.False(isDisposed, "isDisposed");

    /// <summary>Those before one that can't be read.</summary>
    public override IReadOnlyList<SsoTokenInfo>? Get()
    {
        if (!IsUsable)
        {
            return null;
        }

        var tokens = new List<SsoTokenInfo>();
        Call(nameof(Get), store =>
        {
            foreach (var text in store.Get())
            {
                if (SsoTokenInfo.Parse(text) is { } token)
                {
                    tokens.Add(token);
                }
            }
        });
        return tokens;
    }

    public override void Save(SsoTokenInfo ssoTokenInfo)
    {
        if (Preconditions.NotNull(ssoTokenInfo, "ssoTokenInfo") && IsUsable)
        {
            Call(nameof(Save), store => store.Save(ssoTokenInfo.ToJson().ToString()));
        }
    }

    public override void Delete(Qid quarnAccountId)
    {
        if (IsUsable)
        {
            Call(nameof(Delete), store => store.Delete(quarnAccountId.Value));
        }
    }

    public override void DeleteAll()
    {
        if (IsUsable)
        {
            Call(nameof(DeleteAll), static store => store.DeleteAll());
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing && !isDisposed)
        {
            isDisposed = true;
            Call(nameof(Dispose), static store => store.Close());
        }
    }

    private static void Try(string operation, Action call)
    {
        try
        {
            call();
        }
        catch (Exception exception)
        {
            Log<SsoTokenStoreAndroid>.Error(exception, "native operation failed during {0}", operation);
        }
    }

    private void Call(string operation, Action<SsoTokenStoreCrossPackageAggregator> call) =>
        Try(operation, () => call(nativeSsoTokenStore ?? throw new InvalidOperationException("There is no shared store.")));
}
