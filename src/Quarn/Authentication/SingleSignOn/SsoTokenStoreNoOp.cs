using Quarn.Qdk.Services.Common;

namespace Quarn.Authentication;

/// <summary>Keeps nothing.</summary>
public sealed class SsoTokenStoreNoOp : SsoTokenStoreBase
{
    public override IReadOnlyList<SsoTokenInfo> Get() => [];

    public override void Save(SsoTokenInfo ssoTokenInfo)
    {
    }

    public override void Delete(Qid quarnAccountId)
    {
    }

    public override void DeleteAll()
    {
    }

    protected override void Dispose(bool disposing)
    {
    }
}
