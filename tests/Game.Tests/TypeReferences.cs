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
    private readonly Dictionary<int, string> files = []; // by the tokens of types and methods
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

    /// <summary>Where a type or a method is declared, or null when that is in another program.</summary>
    public string? FileOf(MemberInfo? member) =>
        member?.Module != assembly.ManifestModule ? null : files.GetValueOrDefault(member.MetadataToken) ?? FileOf(member.DeclaringType);

    private void ReadFiles(MetadataReader symbols)
    {
        foreach (var handle in symbols.MethodDebugInformation)
            if (symbols.GetMethodDebugInformation(handle) is { Document.IsNil: false } method)
            {
                Note(handle.ToDefinitionHandle(), method.Document);
                if (method.GetStateMachineKickoffMethod() is { IsNil: false } written) // this one is made of it
                    Note(written, method.Document);
            }
        foreach (var info in symbols.CustomDebugInformation.Select(symbols.GetCustomDebugInformation))
            if (symbols.GetGuid(info.Kind) == TypeDocuments)
                Note(info.Parent, MetadataTokens.DocumentHandle(symbols.GetBlobReader(info.Value).ReadCompressedInteger()));

        void Note(EntityHandle handle, DocumentHandle document)
        {
            string file = symbols.GetString(symbols.GetDocument(document).Name).Replace('\\', '/');
            for (var member = assembly.ManifestModule.ResolveMember(MetadataTokens.GetToken(handle)); member != null; member = member.DeclaringType)
                if (!files.TryGetValue(member.MetadataToken, out string? known) || file.Length < known.Length)
                    files[member.MetadataToken] = file; // a type in several files has the plainest name of them
        }
    }

    private void Read(Type type)
    {
        Add(type, type.BaseType);
        foreach (var part in type.GetInterfaces())
            Add(type, part);
        ReadAttributes(type);
        if (type.IsGenericTypeDefinition)
            foreach (var constraint in type.GetGenericArguments().SelectMany(static argument => argument.GetGenericParameterConstraints()))
                Add(type, constraint);
        foreach (var member in type.GetMembers(Declared))
        {
            ReadAttributes(member);
            Add(member, member);
            if (member is not MethodBase method)
                continue;
            ReadCode(method);
            if (method.IsVirtual)
                Add(type, method); // who calls it may know only the base
        }
    }

    private void ReadAttributes(MemberInfo member)
    {
        foreach (var attribute in member.GetCustomAttributesData())
        {
            Add(member, attribute.AttributeType);
            foreach (var argument in attribute.ConstructorArguments)
                Add(member, argument.Value as Type);
        }
    }

    private void ReadCode(MethodBase method)
    {
        if (method.GetMethodBody() is not { } body)
            return;
        foreach (var local in body.LocalVariables)
            Add(method, local.LocalType);
        foreach (var clause in body.ExceptionHandlingClauses)
            if (clause.Flags == ExceptionHandlingClauseOptions.Clause)
                Add(method, clause.CatchType);

        byte[] code = body.GetILAsByteArray()!;
        var methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : [];
        for (int at = 0; at < code.Length;)
        {
            short operation = code[at++];
            if (operation == 0xFE) // the first of two bytes
                operation = (short)(0xFE00 | code[at++]);
            var operand = Operands[operation];
            if (operand is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineTok or OperandType.InlineType)
                Add(method, method.Module.ResolveMember(BitConverter.ToInt32(code, at), method.DeclaringType!.GetGenericArguments(), methodArguments));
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

    private void Add(MemberInfo from, MemberInfo? used)
    {
        switch (used)
        {
            case Type { HasElementType: true } type:
                Add(from, type.GetElementType());
                break;
            case Type { IsGenericParameter: false } type:
                foreach (var argument in type.GenericTypeArguments)
                    Add(from, argument);
                Connect(from, type);
                break;
            case FieldInfo field:
                if (!field.IsLiteral)
                    Add(from, field.DeclaringType);
                Add(from, field.FieldType);
                break;
            case MethodBase method:
                Connect(from, method);
                Add(from, method.DeclaringType);
                Add(from, (method as MethodInfo)?.ReturnType);
                foreach (var parameter in method.GetParameters())
                    Add(from, parameter.ParameterType);
                foreach (var argument in method.IsGenericMethod ? method.GetGenericArguments() : [])
                    Add(from, argument);
                break;
        }
    }

    private void Connect(MemberInfo from, MemberInfo used)
    {
        if (FileOf(from) is { } user && FileOf(used) is { } declares)
            found.Add((user, declares));
    }
}
