/*
 * Turns a player's experiment assignments into changed records. FindValidOverrides keeps the
 * overrides whose experiment is assigned and parses the variants on the way; ApplyOne then writes
 * each value through OverrideValue. Apply changes the database's records, after undoing the
 * tracked changes of earlier runs. GetOverriddenKeys and ApplyTo instead share the state that
 * Prepare keeps in variants and pdovers, and ApplyTo writes into a clone. Nothing here locks, so
 * calls on one instance must not overlap.
 */
using System.Globalization;
using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;
using Quarn.ProtoExpressions;

namespace Spirefold;

/// <summary>Changes game data in place for the experiments that the player takes part in, and changes it back.</summary>
public sealed class ExperimentOverrides(IProtoDatabase protodb, bool trackOriginalValues)
{
    /// <summary>
    /// In the order of the writes, which the restore relies on. It is filled only when
    /// trackOriginalValues is set; otherwise RestoreOriginalValues has nothing to put back.
    /// </summary>
    private readonly List<OriginalValue> originalValues = [];
    private Dictionary<string, ExperimentVariant> variants = [];
    /// <summary>
    /// Null until the first Prepare, which is how ApplyTo knows that it has to prepare.
    /// </summary>
    private Dictionary<string, ProtoDataOverride>? pdovers;

    /// <summary>A value broke its override's own rule; it is applied all the same.</summary>
    public event EventHandler<OverrideEventArgs>? ValidationFailed;

    /// <summary>Adds functions that validation expressions may call.</summary>
    public Action<FunctionTable>? RegisterAdditionalValidationFunctions { get; set; }

    /// <summary>Starts from the loaded data, whatever was applied before. Returns the changed records by id.</summary>
    public Dictionary<string, ProtoData> Apply(IReadOnlyDictionary<string, object?> variants)
    {
        // Has to come before the new overrides are written, or their tracked originals would be
        // values of the previous run.
        RestoreOriginalValues();
        // A local set of variants, so that Apply leaves alone what GetOverriddenKeys and ApplyTo
        // keep in the fields.
        var active = new Dictionary<string, ExperimentVariant>();
        var overrides = FindValidOverrides(variants, active);
        var pending = new Dictionary<string, ProtoData>();
        foreach (var dataOverride in overrides.Values)
        {
            ApplyOne(dataOverride, active, pending);
        }

        return pending;
    }

    /// <summary>
    /// Newest first, so that a member with several overrides ends at its loaded value. A record may build on what others say, so it resolves
    /// its references only when all of them are back.
    /// </summary>
    public void RestoreOriginalValues()
    {
        // If 5 was changed to 7 and then to 9, the list holds 5 and 7; going backwards writes 7
        // and ends at 5.
        for (var i = originalValues.Count - 1; i >= 0; i--)
        {
            originalValues[i].Restore();
        }

        foreach (var record in originalValues.Select(static v => v.Obj).Distinct())
        {
            record.PostLoadFixup(protodb);
        }

        originalValues.Clear();
    }

    /// <summary>The ids that these variants change; <see cref="ApplyTo"/> then works for the same variants.</summary>
    public HashSet<string> GetOverriddenKeys(IReadOnlyDictionary<string, object?> variants)
    {
        // Prepares afresh on each call, so this is the way to switch ApplyTo to other variants.
        Prepare(variants);
        return [.. pdovers!.Values.Where(HasValue).Select(static o => o.protoObjectId!)];

        // An override whose experiment is assigned may still have no pair or variable for the
        // player's variant; it changes nothing, so its record is left out.
        bool HasValue(ProtoDataOverride o) =>
            o.protoObjectId is not null && o.experimentName is not null && this.variants.TryGetValue(o.experimentName, out var variant)
            && (variant.GetValue(o) is not null || variant.GetBinary(o) is not null);
    }

    /// <summary>A copy with the overrides applied; the record itself stays as it is.</summary>
    public T? ApplyTo<T>(T record, IReadOnlyDictionary<string, object?> variants)
        where T : ProtoData
    {
        // The variants passed in count only when nothing is prepared yet; after that the kept ones
        // are used.
        if (pdovers is null)
        {
            Prepare(variants);
        }

        if (GeneratedSerializerOverrides.GeneratedClone(record) is not T copy)
        {
            return null;
        }

        // OverrideValue looks in pending before it asks the database, so this entry steers the
        // writes to the copy and away from the loaded record.
        var pending = new Dictionary<string, ProtoData> { [record.id] = copy };
        foreach (var dataOverride in pdovers!.Values.Where(o => o.protoObjectId == record.id))
        {
            ApplyOne(dataOverride, this.variants, pending);
        }

        return copy;
    }

    private void Prepare(IReadOnlyDictionary<string, object?> assigned)
    {
        // Replaced first, because FindValidOverrides fills this new dictionary while it filters.
        variants = [];
        pdovers = FindValidOverrides(assigned, variants);
    }

    // Overrides of experiments that the player has no part in fall out; the variants of the others are parsed on the way.
    private Dictionary<string, ProtoDataOverride> FindValidOverrides(
        IReadOnlyDictionary<string, object?> assigned, Dictionary<string, ExperimentVariant> active)
    {
        var context = new ProtoExpressionOverrideValidationContext(null, protodb);
        OverrideValidationExpressionFunctionRegistry.ProtoExpressionInit(context.FunctionTable);
        // Runs after the built-in checks, so a function registered under one of their names takes
        // its place.
        RegisterAdditionalValidationFunctions?.Invoke(context.FunctionTable);

        var overrides = protodb.GetDataByTypeUncached<ProtoDataOverride>();
        foreach (var (id, dataOverride) in overrides)
        {
            if (FindVariant(dataOverride.experimentName, assigned, active) is { } variant)
            {
                Validate(dataOverride, variant, context);
            }
            else
            {
                // Dictionary allows removal during enumeration. It alters the very dictionary that
                // the database returned, which therefore must not be shared with other readers.
                overrides.Remove(id);
            }
        }

        return overrides;
    }

    /// <summary>
    /// Null means that the player has no part in the experiment: it is unnamed, unassigned, or
    /// assigned a null or empty text. Parsed variants are kept in active, so several overrides of
    /// one experiment parse its text once.
    /// </summary>
    private static ExperimentVariant? FindVariant(
        string? experiment, IReadOnlyDictionary<string, object?> assigned, Dictionary<string, ExperimentVariant> active)
    {
        if (experiment is null)
        {
            return null;
        }

        // The invariant culture keeps a numeric assignment such as 1.5 from turning into "1,5" on
        // some devices, which would match no pair.
        if (!active.TryGetValue(experiment, out var variant)
            && Convert.ToString(assigned.GetValueOrDefault(experiment), CultureInfo.InvariantCulture) is { Length: > 0 } text)
        {
            active[experiment] = variant = ExperimentVariant.Parse(text);
        }

        return variant;
    }

    /// <summary>
    /// Only reports: a failed check is logged and raised as an event, but the override stays in the
    /// set. Binary values are not checked, since only GetValue is asked.
    /// </summary>
    private void Validate(ProtoDataOverride dataOverride, ExperimentVariant variant, ProtoExpressionOverrideValidationContext context)
    {
        if (variant.GetValue(dataOverride) is not { } value)
        {
            return;
        }

        // One context serves all overrides, so both members must be set anew before each
        // evaluation.
        context.overrideValue = value;
        context.overriddenProtoDataId = dataOverride.protoObjectId;
        if (!dataOverride.validateExpression.EvaluateOrDefault(true, context))
        {
            Log<ExperimentOverrides>.Error($"{dataOverride.experimentName} failed validation: {dataOverride.id}");
            ValidationFailed?.Invoke(this, new OverrideEventArgs(dataOverride));
        }
    }

    /// <summary>
    /// Tries the text value and then the bytes; OverrideValue ignores whichever is null. If both
    /// exist, the bytes are written last and win.
    /// </summary>
    private void ApplyOne(ProtoDataOverride dataOverride, Dictionary<string, ExperimentVariant> active, Dictionary<string, ProtoData> pending)
    {
        if (dataOverride.experimentName is { } experiment && active.TryGetValue(experiment, out var variant))
        {
            OverrideValue(dataOverride, variant.GetValue(dataOverride), pending);
            OverrideValue(dataOverride, variant.GetBinary(dataOverride), pending);
        }
    }

    private void OverrideValue(ProtoDataOverride dataOverride, object? value, Dictionary<string, ProtoData> pending)
    {
        if (value is null || dataOverride.overrideType != OverrideType.OverrideIdWithValue)
        {
            return;
        }

        var targetId = dataOverride.protoObjectId ?? "";
        // Looking in pending first lets several overrides of one record build on the same
        // instance.
        var target = pending.GetValueOrDefault(targetId) ?? protodb.GetDataByTypeAndId<ProtoData>(targetId);
        if (target is null)
        {
            Log<ExperimentOverrides>.Error($"Failed to override {targetId} for override {dataOverride.id}");
            return;
        }

        // A bad path or value costs only this one override; the error is logged and the loop of
        // the caller goes on.
        try
        {
            var path = dataOverride.overrideFieldIndex!;
            if (trackOriginalValues)
            {
                // Read before the write, since afterwards the old value would be gone.
                originalValues.Add(new OriginalValue(target, path, GeneratedSerializerOverrides.GetValue(target, path)));
            }

            GeneratedSerializerOverrides.OverrideValue(target, path, value);
            // Reached only when the write succeeded, so Apply does not report a record whose sole
            // override threw.
            pending[targetId] = target;
        }
        catch (Exception exception)
        {
            Log<ExperimentOverrides>.Error(exception, $"Error applying override {dataOverride.id}");
        }
    }

    public sealed class OverrideEventArgs(ProtoDataOverride dataOverride) : EventArgs
    {
        public ProtoDataOverride Override { get; } = dataOverride;
    }

    /// <summary>
    /// One member of one record as it was before a write; Restore sends the value back along the
    /// same path.
    /// </summary>
    private readonly record struct OriginalValue(ProtoData Obj, string Path, object? Value)
    {
        public void Restore() => GeneratedSerializerOverrides.OverrideValue(Obj, Path, Value);
    }
}
