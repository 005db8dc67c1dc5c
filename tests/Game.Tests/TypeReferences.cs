using System.Reflection;
using System.Reflection.Emit;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Lumaret.Tests;

/// <summary>
/// Which source files of a program use types of which others, as the compiler has understood them: written out, inferred or
/// inherited. Only constants and <c>nameof</c> leave no trace in what it makes.
/// </summary>
internal sealed class TypeReferences
{
    private const BindingFlags Declared = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>Marks the files of types without code, such as enumerations, in the symbols.</summary>
    private static readonly Guid TypeDocuments = new("932E74BC-DBA9-4478-8D46-0F32A7BAB3D3");

    private static readonly Dictionary<short, OperandType> Operands =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value, code => code.OperandType);

    private readonly Assembly assembly;
    private readonly Dictionary<Type, string> files = [];
    private readonly HashSet<(string From, string To)> found = [];

    public TypeReferences(Assembly assembly)
    {
        this.assembly = assembly;
        using var symbols = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(Path.ChangeExtension(assembly.Location, ".pdb")));
        ReadFiles(symbols.GetMetadataReader());
        foreach (var type in assembly.GetTypes())
            Read(type);
    }

    /// <summary>Each file uses itself, too, but for those of mere constants: who uses them leaves no trace.</summary>
    public IReadOnlyCollection<(string From, string To)> Found => found;

    public string FileOf(Type type) => files[Outermost(type)];

    private void ReadFiles(MetadataReader symbols)
    {
        foreach (var handle in symbols.MethodDebugInformation)
            if (symbols.GetMethodDebugInformation(handle) is { Document.IsNil: false } method)
                Note(assembly.ManifestModule.ResolveMethod(MetadataTokens.GetToken(handle.ToDefinitionHandle()))!.DeclaringType!, method.Document);
        foreach (var info in symbols.CustomDebugInformation.Select(symbols.GetCustomDebugInformation))
            if (symbols.GetGuid(info.Kind) == TypeDocuments)
                Note(assembly.ManifestModule.ResolveType(MetadataTokens.GetToken(info.Parent)), MetadataTokens.DocumentHandle(symbols.GetBlobReader(info.Value).ReadCompressedInteger()));

        void Note(Type type, DocumentHandle document) =>
            files.TryAdd(Outermost(type), symbols.GetString(symbols.GetDocument(document).Name).Replace('\\', '/'));
    }

    private static Type Outermost(Type type) =>
        type.DeclaringType is { } outer ? Outermost(outer)
        : type.IsGenericType ? type.GetGenericTypeDefinition() // Setting<int> is declared where Setting<T> is
        : type;

    private void Read(Type type)
    {
        Add(type, type.BaseType);
        foreach (var part in type.GetInterfaces())
            Add(type, part);
        ReadAttributes(type, type);
        if (type.IsGenericTypeDefinition)
            foreach (var constraint in type.GetGenericArguments().SelectMany(static argument => argument.GetGenericParameterConstraints()))
                Add(type, constraint);
        foreach (var member in type.GetMembers(Declared))
        {
            ReadAttributes(type, member);
            Add(type, member);
            if (member is MethodBase method)
                ReadCode(type, method);
        }
    }

    private void ReadAttributes(Type from, MemberInfo member)
    {
        foreach (var attribute in member.GetCustomAttributesData())
        {
            Add(from, attribute.AttributeType);
            foreach (var argument in attribute.ConstructorArguments)
                Add(from, argument.Value as Type);
        }
    }

    private void ReadCode(Type from, MethodBase method)
    {
        if (method.GetMethodBody() is not { } body)
            return;
        foreach (var local in body.LocalVariables)
            Add(from, local.LocalType);
        foreach (var clause in body.ExceptionHandlingClauses)
            if (clause.Flags == ExceptionHandlingClauseOptions.Clause)
                Add(from, clause.CatchType);

        byte[] code = body.GetILAsByteArray()!;
        var methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : [];
        for (int at = 0; at < code.Length;)
        {
            short operation = code[at++];
            if (operation == 0xFE) // the first of two bytes
                operation = (short)(0xFE00 | code[at++]);
            var operand = Operands[operation];
            if (operand is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineTok or OperandType.InlineType)
                Add(from, method.Module.ResolveMember(BitConverter.ToInt32(code, at), from.GetGenericArguments(), methodArguments));
            at += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }

    private void Add(Type from, MemberInfo? used)
    {
        switch (used)
        {
            case Type { HasElementType: true } type:
                Add(from, type.GetElementType());
                break;
            case Type { IsGenericParameter: false } type:
                foreach (var argument in type.GenericTypeArguments)
                    Add(from, argument);
                if (type.Assembly == assembly && files.TryGetValue(Outermost(from), out string? user) && files.TryGetValue(Outermost(type), out string? declares))
                    found.Add((user, declares));
                break;
            case FieldInfo field:
                if (!field.IsLiteral)
                    Add(from, field.DeclaringType);
                Add(from, field.FieldType);
                break;
            case MethodBase method:
                Add(from, method.DeclaringType);
                Add(from, (method as MethodInfo)?.ReturnType);
                foreach (var parameter in method.GetParameters())
                    Add(from, parameter.ParameterType);
                foreach (var argument in method.IsGenericMethod ? method.GetGenericArguments() : [])
                    Add(from, argument);
                break;
        }
    }
}
