/*
 * Reduces a store of many tokens to a single one by choosing on read and clearing before each
 * save; after disposal reads give null and changes do nothing.
 */
using Quarn.Core.ErrorHandling;

namespace Quarn.Authentication;

/// <summary>Of several tokens the oldest counts. The store behind it belongs to this one.</summary>
public sealed class SingularSsoTokenStoreWrappingMultiple(SsoTokenStoreBase implementation) : SingularSsoTokenStoreBase
{
    private bool isDisposed;

    private bool IsUsable => Preconditions.False(isDisposed, "isDisposed");

    /// <summary>
    /// Entries without a token are dropped first, since IssuedAt is read from it. Issued at 10 and
    /// 20, the one at 10 wins.
    /// </summary>
    public override SsoTokenInfo? Get() => IsUsable ? implementation.Get()?.Where(static t => t.SsoToken is not null).MinBy(static t => t.SsoToken!.IssuedAt) : null;

    public override void Save(SsoTokenInfo ssoTokenInfo)
    {
        if (Preconditions.NotNull(ssoTokenInfo, "ssoTokenInfo") && IsUsable)
        {
            // Must come before Save: an older token left behind would win over the new one in Get.
            implementation.DeleteAll();
            implementation.Save(ssoTokenInfo);
        }
    }

    public override void Delete()
    {
        if (IsUsable)
        {
            implementation.DeleteAll();
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing && !isDisposed)
        {
            isDisposed = true;
            implementation.Dispose();
        }
    }
}
