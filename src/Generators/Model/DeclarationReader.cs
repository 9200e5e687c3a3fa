using Microsoft.CodeAnalysis;

namespace Spirefold.Generators.Model;

/// <summary>Reads declarations of message classes.</summary>
internal sealed class DeclarationReader
{
    private const int HighestNumber = (1 << 29) - 1;

    private readonly INamedTypeSymbol type;
    private readonly List<Problem> problems = [];
    private readonly List<ForeignMember> foreign = [];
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

        var subclasses = type.All(Attributes.Include).Select(ReadSubclass).OfType<Subclass>().OrderBy(subclass => subclass.Number).ToList();
        var members = type.GetMembers().Select(ReadMember).OfType<Member>().OrderBy(member => member.Number).ToList();
        var stands = type.All(Attributes.SurrogateFor).FirstOrDefault()?.Argument<ITypeSymbol>(0);

        var contract = new Contract(
            TypeName.Of(type),
            TypeName.Of(FamilyOf(type)),
            stands is null ? null : TypeName.Of(stands),
            type.IsAbstract,
            IsReachable(type),
            new([.. subclasses]),
            new([.. members]));
        return new Declaration(contract, new([.. problems]), new([.. foreign]));
    }

    private void CheckConstructor()
    {
        var callable = type.InstanceConstructors.Any(constructor =>
            constructor.Parameters.All(parameter => parameter.IsOptional) && IsVisible(constructor));
        if (!type.IsAbstract && !callable)
            problems.Add(Problem.At(type, Rules.NoConstructor, type.Name));
    }

    private void CheckBase()
    {
        if (type.BaseType is { } parent && parent.Has(Attributes.Contract)
            && !parent.All(Attributes.Include).Any(include => Same(include.Argument<ITypeSymbol>(1), type)))
            problems.Add(Problem.At(type, Rules.SubclassWithoutNumber, type.Name, parent.Name));
    }

    private Subclass? ReadSubclass(AttributeData include)
    {
        var subclass = include.Argument<ITypeSymbol>(1);
        if (subclass is null || !subclass.Has(Attributes.Contract) || !Same(subclass.BaseType, type))
        {
            problems.Add(Problem.At(type, Rules.NotASubclass, type.Name, subclass?.Name ?? "nothing"));
            return null;
        }

        var number = include.Argument<int>(0);
        return Claim(number, subclass.Name, type) ? new Subclass(number, TypeName.Of(subclass)) : null;
    }

    private Member? ReadMember(ISymbol member)
    {
        if (member.All(Attributes.Member).FirstOrDefault() is not { } attribute)
            return null;

        var number = attribute.Argument<int>(0);
        if (!Claim(number, member.Name, member))
            return null;

        if (!IsAssignable(member, out var declared))
        {
            problems.Add(Problem.At(member, Rules.NotAssignable, LabelOf(member)));
            return null;
        }

        if (MemberKinds.Classify(number, member.Name, declared) is not { } result)
        {
            problems.Add(Unsupported(member, declared));
            return null;
        }

        foreach (var part in new[] { result.Key, result.Value })
        {
            if (part is { Kind: Kind.Surrogate })
                foreign.Add(new ForeignMember(part.Type, Unsupported(member, declared)));
        }

        return result;
    }

    private bool Claim(int number, string owner, ISymbol at)
    {
        if (number is < 1 or > HighestNumber)
        {
            problems.Add(Problem.At(at, Rules.NumberOutOfRange, $"{type.Name}.{owner}", number.ToString()));
            return false;
        }

        if (owners.TryGetValue(number, out var other))
        {
            problems.Add(Problem.At(at, Rules.NumberTaken, $"{type.Name}.{owner}", number.ToString(), other));
            return false;
        }

        owners.Add(number, owner);
        return true;
    }

    private string LabelOf(ISymbol member) => $"{type.Name}.{member.Name}";

    private Problem Unsupported(ISymbol member, ITypeSymbol declared) =>
        Problem.At(member, Rules.UnsupportedType, LabelOf(member), declared.ToDisplayString());

    private static bool IsAssignable(ISymbol member, out ITypeSymbol declared)
    {
        switch (member)
        {
            case IFieldSymbol field:
                declared = field.Type;
                return !field.IsStatic && !field.IsReadOnly && !field.IsConst && IsVisible(field);
            case IPropertySymbol { GetMethod: { } get, SetMethod: { IsInitOnly: false } set } property:
                declared = property.Type;
                return !property.IsStatic && IsVisible(get) && IsVisible(set);
            default:
                declared = ((IPropertySymbol)member).Type;
                return false;
        }
    }

    internal static INamedTypeSymbol FamilyOf(INamedTypeSymbol type)
    {
        while (type.BaseType is { } parent && parent.Has(Attributes.Contract))
            type = parent;
        return type;
    }

    /// <summary>The mark that closes a class to field paths holds for its subclasses too.</summary>
    internal static bool IsReachable(ITypeSymbol type)
    {
        for (var at = type; at is not null; at = at.BaseType)
        {
            if (at.Has(Attributes.SkipOverrideCodeGen))
                return false;
        }

        return true;
    }

    private static bool IsVisible(ISymbol symbol) =>
        symbol.DeclaredAccessibility is Accessibility.Public or Accessibility.Internal or Accessibility.ProtectedOrInternal;

    private static bool Same(ISymbol? one, ISymbol? other) => SymbolEqualityComparer.Default.Equals(one, other);
}
