/*
 * Turns the symbol of one message class into a Declaration: the Contract to generate code from,
 * and the problems found on the way. A reader serves one class and one run, for its methods share
 * state: Claim enters field numbers into owners, and the checks and member readers add to problems
 * and foreign. Subclasses and members are read lazily, while the Contract is being built, so both
 * lists are complete only after that. Bad subclasses and members are reported and left out, and
 * reading goes on.
 */
using Microsoft.CodeAnalysis;

namespace Spirefold.Generators.Model;

/// <summary>Reads declarations of message classes.</summary>
internal sealed class DeclarationReader
{
    /// <summary>
    /// 2^29 - 1 = 536870911, the highest field number in protobuf. The text of
    /// Rules.NumberOutOfRange repeats it, so the two must change together.
    /// </summary>
    private const int HighestNumber = (1 << 29) - 1;

    private readonly INamedTypeSymbol type;
    private readonly List<Problem> problems = [];
    private readonly List<ForeignMember> foreign = [];
    /// <summary>
    /// From a field number to the name of the subclass or member that claimed it first; the name
    /// goes into the message about a second claim.
    /// </summary>
    private readonly Dictionary<int, string> owners = [];

    private DeclarationReader(INamedTypeSymbol type)
    {
        this.type = type;
    }

    public static Declaration Read(INamedTypeSymbol type) => new DeclarationReader(type).Read();

    private Declaration Read()
    {
        CheckConstructor();
        CheckBase();

        // Nothing runs here yet. The query runs once, when the Contract is built, and must not run
        // twice: the second run would find its own numbers taken. It comes before ReadMembers, so
        // when a subclass and a member share a number, the member gets the error.
        var subclasses = type.All(Attributes.Include).Select(ReadSubclass).OfType<Subclass>().OrderBy(subclass => subclass.Number);
        var stands = type.All(Attributes.SurrogateFor).FirstOrDefault()?.Argument<ITypeSymbol>(0);
        var isReachable = type.IsReachable();
        var contract = new Contract(
            TypeName.Of(type),
            TypeName.Of(type.Family()),
            stands is null ? null : TypeName.Of(stands),
            type.IsAbstract,
            isReachable,
            new([.. subclasses]),
            new([.. ReadMembers()]),
            new([.. isReachable ? InheritedMembers(type) : []]),
            new([.. isReachable ? ClonedMembers() : []]));
        // Has to follow the Contract, whose construction fills both lists; copied earlier, they
        // would lack the problems of subclasses and members.
        return new Declaration(contract, new([.. problems]), new([.. foreign]));
    }

    private void CheckConstructor()
    {
        // A constructor whose parameters are all optional counts too, as it can be called without
        // arguments. Abstract classes are exempt, since nothing can create them directly.
        var callable = type.InstanceConstructors.Any(constructor =>
            constructor.Parameters.All(parameter => parameter.IsOptional) && IsVisible(constructor));
        if (!type.IsAbstract && !callable)
            problems.Add(Problem.At(type, Rules.NoConstructor, type.Name));
    }

    private void CheckBase()
    {
        // A subclass is found through its parent's include attribute, so the parent has to name
        // it. A class with no message class above has nothing to check.
        if (type.MessageBase() is { } parent && !parent.All(Attributes.Include).Any(include => Same(include.Argument<ITypeSymbol>(1), type)))
            problems.Add(Problem.At(type, Rules.SubclassWithoutNumber, type.Name, parent.Name));
    }

    private Subclass? ReadSubclass(AttributeData include)
    {
        var subclass = include.Argument<INamedTypeSymbol>(1);
        // MessageBase passes over classes without the contract attribute, so a subclass may have
        // plain classes between itself and this one, but no other message class.
        if (subclass is null || !subclass.Has(Attributes.Contract) || !Same(subclass.MessageBase(), type))
        {
            problems.Add(Problem.At(type, Rules.NotASubclass, type.Name, subclass?.Name ?? "nothing"));
            return null;
        }

        var number = include.Argument<int>(0);
        return Claim(number, subclass.Name, type) ? new Subclass(number, TypeName.Of(subclass), subclass.IsReachable()) : null;
    }

    /// <summary>
    /// Sorted by field number, so that moving a member within the class doesn't alter the list.
    /// </summary>
    private IEnumerable<Member> ReadMembers() =>
        type.GetMembers().Select(ReadMember).OfType<Member>().OrderBy(member => member.Number);

    private Member? ReadMember(ISymbol member)
    {
        if (member.All(Attributes.Member).FirstOrDefault() is not { } attribute)
            return null;

        var number = attribute.Argument<int>(0);
        // The number is claimed before the type is looked at, so a member that is refused further
        // down still keeps its number from others.
        if (!Claim(number, member.Name, member))
            return null;

        if (AssignableType(member) is not { } declared)
        {
            problems.Add(Problem.At(member, Rules.NotAssignable, LabelOf(member.Name)));
            return null;
        }

        // Made ahead because it has two uses: reported at once when the type can't be classified,
        // or kept in foreign until it is known whether some surrogate stands for the type.
        var unsupported = Problem.At(member, Rules.UnsupportedType, LabelOf(member.Name), declared.ToDisplayString());
        if (MemberKinds.Classify(number, member.Name, declared) is not { } result)
        {
            problems.Add(unsupported);
            return null;
        }

        // Key is null except for maps and pairs, and the pattern skips it. A Dictionary<int, T>
        // with T from elsewhere adds one entry, for T.
        foreach (var part in new[] { result.Key, result.Value })
        {
            if (part is { Kind: Kind.Surrogate })
                foreign.Add(new ForeignMember(part.Type, unsupported));
        }

        return result;
    }

    private bool Claim(int number, string owner, ISymbol at)
    {
        if (number is < 1 or > HighestNumber)
        {
            problems.Add(Problem.At(at, Rules.NumberOutOfRange, LabelOf(owner), number.ToString()));
            return false;
        }

        if (owners.TryGetValue(number, out var other))
        {
            problems.Add(Problem.At(at, Rules.NumberTaken, LabelOf(owner), number.ToString(), other));
            return false;
        }

        owners.Add(number, owner);
        return true;
    }

    /// <summary>
    /// Goes up to the topmost class first, so the members come from the top down, sorted within
    /// each class. A fresh reader per class keeps its numbers apart from this class's, and the
    /// problems it finds don't enter this Declaration.
    /// </summary>
    private static IEnumerable<Member> InheritedMembers(INamedTypeSymbol type) =>
        type.MessageBase() is { } parent ? InheritedMembers(parent).Concat(new DeclarationReader(parent).ReadMembers()) : [];

    /// <summary>
    /// Goes through all base classes, also those that aren't message classes, from this class
    /// upwards.
    /// </summary>
    private IEnumerable<string> ClonedMembers()
    {
        for (var at = type; at is not null; at = at.BaseType)
        {
            foreach (var member in at.GetMembers().Where(member => member.Has(Attributes.Cloned)))
                yield return member.Name;
        }
    }

    private string LabelOf(string member) => $"{type.Name}.{member}";

    /// <summary>The type of a member that generated code can read and assign.</summary>
    private static ITypeSymbol? AssignableType(ISymbol member) => member switch
    {
        IFieldSymbol { IsStatic: false, IsReadOnly: false } field when IsVisible(field) => field.Type,
        IPropertySymbol { IsStatic: false, GetMethod: { } get, SetMethod: { IsInitOnly: false } set } property
            when IsVisible(get) && IsVisible(set) => property.Type,
        _ => null,
    };

    /// <summary>
    /// Generated code is in the same assembly but not in a subclass, so protected and private
    /// protected aren't enough.
    /// </summary>
    private static bool IsVisible(ISymbol symbol) =>
        symbol.DeclaredAccessibility is Accessibility.Public or Accessibility.Internal or Accessibility.ProtectedOrInternal;

    private static bool Same(ISymbol? one, ISymbol? other) => SymbolEqualityComparer.Default.Equals(one, other);
}
