using System.Collections;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

using Category = IdentityServiceErrorCategory;

/// <summary>
/// What one operation of the flow makes of the identity service's refusals. All that aren't listed count as <see cref="Category.Unknown"/>.
/// </summary>
internal sealed class Refusals : IEnumerable<Category>
{
    private readonly Dictionary<Category, Row> rows = [];

    /// <param name="category">The service's reason.</param>
    /// <param name="error">What the caller hears.</param>
    /// <param name="text">In it {0} stands for the service's words.</param>
    /// <param name="kind">What else is done about it.</param>
    public void Add(Category category, LoginError error, string? text = null, Refusal kind = Refusal.Plain) => rows.Add(category, new Row(error, text, kind));

    public bool IsCounted(Category category) => Find(category).Kind == Refusal.Counted;

    public ErrorInfo<LoginErrorInfo> Read(ErrorInfo<IdentityServiceError> failure, LoginCredentials? credentials = null)
    {
        var row = Find(failure.Error.Category);
        return new ErrorInfo<LoginErrorInfo>(
            new LoginErrorInfo(row.Error, row.Kind == Refusal.WithoutLogin ? null : credentials),
            row.Text?.Replace("{0}", AuthenticationFlowUtils.GetReason(failure.Error), StringComparison.Ordinal),
            failure);
    }

    public IEnumerator<Category> GetEnumerator() => rows.Keys.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private Row Find(Category category) => rows.TryGetValue(category, out var row) ? row : rows[Category.Unknown];

    private readonly record struct Row(LoginError Error, string? Text, Refusal Kind);
}

internal enum Refusal
{
    Plain,

    /// <summary>The caller doesn't get the credentials back.</summary>
    WithoutLogin,

    /// <summary>It counts as a failed step, and not merely as one that has to be repeated.</summary>
    Counted,
}
