using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lumaret.Foundation;

/// <summary>
/// Our records as JSON text. Saved games live on its exact form: public fields, then public properties, in the order
/// and spelling of their declaration; no blanks and no type names. What a text leaves out, or gives as null, keeps the
/// constructor's value.
/// </summary>
public static class RecordJson
{
    private static readonly JsonSerializerSettings Writing = new()
    {
        ContractResolver = new Members(),
        Converters = { new LocalDates() },
        DateParseHandling = DateParseHandling.None,
        ObjectCreationHandling = ObjectCreationHandling.Replace, // else a list would be added to the constructor's
        Culture = CultureInfo.InvariantCulture,
        MaxDepth = 64,
    };

    private static readonly JsonSerializerSettings Reading = new(Writing) { NullValueHandling = NullValueHandling.Ignore };

    public static string Write<T>(T value) => JsonConvert.SerializeObject(value, Writing);

    /// <summary>Throws when the text does not fit the type.</summary>
    public static T? Read<T>(string text) => JsonConvert.DeserializeObject<T>(text, Reading);

    /// <summary>As <see cref="Read"/>, and throws as well when there is nothing in the text.</summary>
    public static T ReadSome<T>(string text) where T : class => Read<T>(text) ?? throw new JsonSerializationException("There is nothing in it.");

    /// <summary>Leaves out what is worked out from other members, and fills what only the record itself may set.</summary>
    private sealed class Members : DefaultContractResolver
    {
        // A parameter takes all from the member that it fills. Left to itself it would not find one that is called otherwise
        // in the text, and a record's own defaults would count for nothing.
        protected override IList<JsonProperty> CreateConstructorParameters(ConstructorInfo constructor, JsonPropertyCollection memberProperties)
        {
            var parameters = new JsonPropertyCollection(constructor.DeclaringType!);
            foreach (var parameter in constructor.GetParameters())
            {
                var member = memberProperties.FirstOrDefault(
                    member => string.Equals(member.UnderlyingName, parameter.Name, StringComparison.OrdinalIgnoreCase));
                if (member != null && parameter is { HasDefaultValue: true, DefaultValue: { } usual })
                    (member.DefaultValue, member.DefaultValueHandling) = (usual, DefaultValueHandling.Populate);
                parameters.AddProperty(CreatePropertyFromConstructorParameter(member, parameter));
            }
            return parameters;
        }

        protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
        {
            var property = base.CreateProperty(member, memberSerialization);
            if (member is not PropertyInfo { CanRead: true } declared || property.Writable)
                return property;
            property.Writable = declared.CanWrite;
            if (declared.CanWrite)
                return property;
            if (declared.DeclaringType?.GetField($"<{declared.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic) is { } field)
                (property.ValueProvider, property.Writable) = (new ReflectionValueProvider(field), true);
            else
                property.Ignored = true;
            return property;
        }
    }

    /// <summary>Writes dates with the offset of the host's zone, and reads a date with an offset as the local time it denotes.</summary>
    private sealed class LocalDates : JsonConverter<DateTime>
    {
        private const string Form = "yyyy-MM-ddTHH:mm:ss.FFFFFFF";

        public override void WriteJson(JsonWriter writer, DateTime value, JsonSerializer serializer) => writer.WriteValue(
            value.ToString(Form, CultureInfo.InvariantCulture) + value.Kind switch
            {
                DateTimeKind.Utc => "Z",
                DateTimeKind.Local => Offset(Host.Current.Clock.LocalTimeZone.GetUtcOffset(DateTime.SpecifyKind(value, DateTimeKind.Unspecified))),
                _ => "",
            });

        public override DateTime ReadJson(JsonReader reader, Type objectType, DateTime existingValue, bool hasExistingValue, JsonSerializer serializer)
        {
            string text = reader.Value as string ?? throw new JsonSerializationException($"This is no date: {reader.Value}");
            var date = DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);
            if (date.Kind != DateTimeKind.Local)
                return date;
            var moment = DateTimeOffset.Parse(text, CultureInfo.InvariantCulture);
            return DateTime.SpecifyKind(TimeZoneInfo.ConvertTime(moment, Host.Current.Clock.LocalTimeZone).DateTime, DateTimeKind.Local);
        }

        private static string Offset(TimeSpan offset) => (offset < TimeSpan.Zero ? "-" : "+") + offset.ToString(@"hh\:mm", CultureInfo.InvariantCulture);
    }
}
