using System.Globalization;

namespace Spirefold;

// What a step expects of its script. Only the content check asks: a running lesson takes arguments as they are.
public abstract partial class ProtoActionController
{
    private const string IsMissing = "is missing";

    public interface IProtoActionValidator
    {
        /// <param name="protoDB">The game data that arguments may name.</param>
        /// <param name="action">The step in the script.</param>
        /// <param name="index">The first argument that this validator is for.</param>
        IEnumerable<ProtoActionValidationError> Validate(IProtoDatabase protoDB, ProtoAction action, int index);
    }

    public IEnumerable<ProtoActionValidationError> Validate(IProtoDatabase protoDB, ProtoAction action)
    {
        var validators = Validators();
        return action.args is null
            ? [new("all", 0, null, string.Create(CultureInfo.InvariantCulture, $"all {validators.Count} args are missing"))]
            : validators.SelectMany((v, i) => v.Validate(protoDB, action, i));
    }

    /// <summary>The objects that the step looks for.</summary>
    public IEnumerable<TransformLocator> FindLocators(ProtoAction action) => Validators()
        .SelectMany((v, i) => v switch
        {
            ValidateLocator => action.args.EmptyIfNull().Skip(i).Take(1),
            ValidateLocators => action.args.EmptyIfNull().Skip(i),
            _ => [],
        })
        .Select(static name => new TransformLocator(name));

    /// <summary>One for each argument; only the last may be for several.</summary>
    protected abstract IReadOnlyList<IProtoActionValidator> Validators();

    /// <param name="Identifier">What the argument is for.</param>
    /// <param name="Index">Where it stands.</param>
    /// <param name="BadValue">Null when there is none.</param>
    /// <param name="Message">What is wrong with it.</param>
    public sealed record ProtoActionValidationError(string Identifier, int Index, string? BadValue, string Message);

    public abstract class ProtoActionValidatorSimple(string identifier) : IProtoActionValidator
    {
        protected virtual bool IsOptional => false;

        protected abstract string ErrorMessage { get; }

        public virtual IEnumerable<ProtoActionValidationError> Validate(IProtoDatabase protoDB, ProtoAction action, int index)
        {
            var value = action.args!.ElementAtOrDefault(index);
            if (string.IsNullOrEmpty(value))
            {
                return IsOptional ? [] : [new(identifier, index, null, IsMissing)];
            }

            return Validate(value) ? [] : [new(identifier, index, value, ErrorMessage)];
        }

        protected abstract bool Validate(string x);
    }

    public class ValidateString(string identifier, bool isOptional = false) : ProtoActionValidatorSimple(identifier)
    {
        protected override bool IsOptional => isOptional;

        protected override string ErrorMessage => "is not a string";

        protected override bool Validate(string x) => true;
    }

    /// <summary>The name of an object, or a path to it. The content check looks for it among all screens.</summary>
    public sealed class ValidateLocator(string identifier) : ValidateString(identifier);

    public sealed class ValidateBool(string identifier) : ProtoActionValidatorSimple(identifier)
    {
        protected override bool IsOptional => true;

        protected override string ErrorMessage => "is not a bool";

        protected override bool Validate(string x) => bool.TryParse(x, out _);
    }

    public sealed class ValidateFloat(string identifier, bool isOptional = false) : ProtoActionValidatorSimple(identifier)
    {
        protected override bool IsOptional => isOptional;

        protected override string ErrorMessage => "is not a decimal";

        protected override bool Validate(string x) => float.TryParse(x, NumberStyles.Any, CultureInfo.InvariantCulture, out _);
    }

    public sealed class ValidateInt(string identifier) : ProtoActionValidatorSimple(identifier)
    {
        protected override string ErrorMessage => "is not an integer";

        protected override bool Validate(string x) => int.TryParse(x, NumberStyles.Integer, CultureInfo.InvariantCulture, out _);
    }

    public sealed class ValidateGameController(string identifier) : ProtoActionValidatorSimple(identifier)
    {
        protected override string ErrorMessage => "is not a game state";

        protected override bool Validate(string x) => ProtoActionHelper.GetGameControllerTypes().Any(t => t.Name == x);
    }

    public sealed class ValidateEnum<T>(string identifier) : ProtoActionValidatorSimple(identifier)
        where T : struct, Enum
    {
        protected override string ErrorMessage => "is not a " + typeof(T).Name;

        protected override bool Validate(string x) => Enum.GetNames<T>().Contains(x);
    }

    /// <summary>The id of a record.</summary>
    public sealed class ValidateId<T>(string identifier, bool isOptional = false) : IProtoActionValidator
        where T : ProtoData
    {
        public IEnumerable<ProtoActionValidationError> Validate(IProtoDatabase protoDB, ProtoAction action, int index) =>
            isOptional && string.IsNullOrEmpty(action.args!.ElementAtOrDefault(index)) ? [] : Check(identifier, action, index, index + 1, x => IsRecord<T>(protoDB, x), NotA<T>());
    }

    /// <summary>Any texts, with no gap between them.</summary>
    public class ValidateStrings(string identifier) : IProtoActionValidator
    {
        public virtual IEnumerable<ProtoActionValidationError> Validate(IProtoDatabase protoDB, ProtoAction action, int index) =>
            Check(identifier, action, index, EndOf(action), static _ => true, "");
    }

    /// <summary>Names of objects, with no gap between them.</summary>
    public sealed class ValidateLocators(string identifier) : ValidateStrings(identifier);

    /// <summary>Ids of records, with no gap between them.</summary>
    public sealed class ValidateIds<T>(string identifier) : IProtoActionValidator
        where T : ProtoData
    {
        public IEnumerable<ProtoActionValidationError> Validate(IProtoDatabase protoDB, ProtoAction action, int index) =>
            Check(identifier, action, index, EndOf(action), x => IsRecord<T>(protoDB, x), NotA<T>());
    }

    private static bool IsRecord<T>(IProtoDatabase protoDB, string id)
        where T : ProtoData => protoDB.GetDataByTypeAndId<T>(id) is not null;

    private static string NotA<T>() => "is not " + typeof(T).Name;

    // Empty arguments at the end count as none.
    private static int EndOf(ProtoAction action) => Array.FindLastIndex(action.args!, static a => !string.IsNullOrEmpty(a)) + 1;

    private static IEnumerable<ProtoActionValidationError> Check(string identifier, ProtoAction action, int start, int end, Predicate<string> isGood, string message)
    {
        for (var i = start; i < end; i++)
        {
            var value = action.args!.ElementAtOrDefault(i);
            if (string.IsNullOrEmpty(value))
            {
                yield return new(identifier, i, null, IsMissing);
            }
            else if (!isGood(value))
            {
                yield return new(identifier, i, value, message);
            }
        }
    }
}
