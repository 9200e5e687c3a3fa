/*
 * Defines the contract for moving accounts in and back out. The two V2 methods are virtual and
 * answer with an error by default, so a subclass has to override them to support conflicts, while
 * the other operations are abstract and must be supplied.
 */
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>Moves accounts here from the system before this one.</summary>
public abstract class MigrationFlowBase : DisposableBase
{
    public abstract Task<Result<AccountDetails, LoginErrorInfo>> Migrate(
        LoginCredentials loginCredentials, IReadOnlyList<LoginCredentials>? externalLogins, bool partialFacebookMigrationEnabled);

    /// <summary>As <see cref="Migrate"/>, and says so when a login belongs to another account.</summary>
    public virtual Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> MigrateV2(
        LoginCredentials loginCredentials, IReadOnlyList<LoginCredentials>? externalLogins, bool partialFacebookMigrationEnabled) =>
        NotImplemented(nameof(MigrateV2));

    /// <summary>Moves an account back.</summary>
    public abstract Task<Result<Tarn9Account, LoginErrorInfo>> RollbackQISToTarn9(string qisToken, string? password);

    public abstract Task<Result<AccountDetails, LoginErrorInfo>> RecoverAndMigrate(LoginCredentials loginCredentials);

    /// <inheritdoc cref="MigrateV2"/>
    public virtual Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> RecoverAndMigrateV2(LoginCredentials loginCredentials) =>
        NotImplemented(nameof(RecoverAndMigrateV2));

    /// <summary>
    /// Returns a completed task with LoginError.Unknown instead of throwing, so callers handle it
    /// like any other failed result. For MigrateV2 the message reads "MigrateV2 not implemented".
    /// </summary>
    private static Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> NotImplemented(string operation) => Task.FromResult(
        Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>.Error(new LoginErrorInfo(LoginError.Unknown), operation + " not implemented"));
}
