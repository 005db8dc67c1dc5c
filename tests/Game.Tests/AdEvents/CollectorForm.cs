/*
 * Turns the bytes of a record into a JObject, so that tests can compare fields by name. Read goes
 * through the bytes field by field, looks each number up in Tables and calls itself for messages
 * within messages. Number and Take move the start of the remaining bytes forward, so the order of
 * their calls is the order of the format. A field that is unknown, out of order or of the wrong
 * type fails the test.
 */
using System.Text;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.AdEvents;

/// <summary>Reads records of Protocol Buffers as the collector does, by its own tables: number, type and name of each field.</summary>
internal static class CollectorForm
{
    /// <summary>
    /// Leads from a message to its fields by number. A type is number, double, string or the name
    /// of another table here; a star marks a field that may come several times.
    /// </summary>
    private static readonly Dictionary<string, Dictionary<int, (string Type, string Name)>> Tables = new()
    {
        ["event"] = Table("""
            1 string gdpr_status, 2 string event_name, 3 number event_type, 4 number event_time, 5 number time_zone, 6 string uuid, 7 string customer_user_id,
            8 string customer_user_id_type, 9 string idfa, 10 string idfv, 11 string gaid, 12 string appsflyer_id, 13 string app_instance_id, 14 string app_id,
            15 string app_bundle, 16 string app_version_name, 17 number app_version_code, 18 string device_type, 19 string device_brand, 20 string device_model,
            21 string language, 22 string network_type, 23 string ram, 24 string screen, 25 string os_version, 26 string country, 27 string country_source,
            28 string platform, 29 string sdk_version, 30 string store, 31 string channel, 32 string media, 33 string campaign, 34 string adset, 35 string creative,
            36 number activating_time, 37 string account, 38 number apiv, 39 string request_id, 40 meta event_meta
            """),
        ["meta"] = Table("""
            1 string ad_chance_name, 2 string ad_format, 3 string vendor, 4 string id, 5 number start_time, 6 number end_time, 7 number duration, 8 number ad_finish,
            9 double ecpm, 10 string placement_name, 11 string placement_tagid, 12 vendor* request_list, 13 number slot_id, 14 double value, 15 double risk_score, 16 entry* extra
            """),
        ["vendor"] = Table("""
            1 string vendor, 2 string ad_format, 3 string id, 4 double ecpm, 5 number duration, 6 string load_result, 7 string vendor_result_code,
            8 string vendor_result_msg, 9 string adapter_version, 10 entry* extra
            """),
        ["entry"] = Table("1 string key, 2 string value"),
    };

    public static JObject Read(byte[] record) => Read(record, "event");

    /// <summary>
    /// Makes "1 string key" into 1 -&gt; (string, key). Empty words from line breaks and indents
    /// are dropped, and a number given twice throws.
    /// </summary>
    private static Dictionary<int, (string, string)> Table(string text) =>
        text.Split(',').Select(static field => field.Split(' ', '\n').Where(static word => word != "").ToArray()).ToDictionary(static f => int.Parse(f[0]), static f => (f[1], f[2]));

    private static JObject Read(ReadOnlySpan<byte> bytes, string message)
    {
        var read = new JObject();
        int last = 0;
        while (bytes.Length > 0)
        {
            long header = Number(ref bytes);
            // The lowest three bits tell how the value is stored, the rest is the number of the
            // field: 0x12 is 18, thus field 2 with type 2, which is event_name in an event.
            int number = (int)(header >> 3);
            var (type, name) = Tables[message][number];
            // 0 is a number of variable length, 1 has eight bytes, and 2 begins with its length.
            Assert.Equal(type switch { "number" => 0, "double" => 1, _ => 2 }, (int)(header & 7));
            // Only a starred field may repeat its number. For the others an equal number is a
            // duplicate and fails too.
            Assert.True(type.EndsWith('*') ? number >= last : number > last, $"{name} comes after a later field.");
            last = number;
            if (type == "number")
                read[name] = Number(ref bytes);
            else if (type == "double")
                read[name] = BitConverter.ToDouble(Take(ref bytes, 8));
            else
            {
                // The length is read before Take begins, so Take starts right behind it.
                var content = Take(ref bytes, (int)Number(ref bytes));
                if (type == "string")
                    read[name] = Encoding.UTF8.GetString(content);
                else if (!type.EndsWith('*'))
                    read[name] = Read(content, type);
                else if (type == "entry*" && Read(content, "entry") is var entry)
                    ((JObject)(read[name] ??= new JObject())).Add((string)entry["key"]!, entry["value"]); // null when the text is not even empty
                else
                    ((JArray)(read[name] ??= new JArray())).Add(Read(content, type[..^1]));
            }
        }
        return read;
    }

    /// <summary>Seven bits a byte, the lowest first. A number below 0 has all 64.</summary>
    private static long Number(ref ReadOnlySpan<byte> bytes)
    {
        // The bytes AC 02 give 0x2C + (2 << 7) = 44 + 256 = 300. For -1 there are ten bytes, which
        // fill all 64 bits, and the cast makes them negative again.
        ulong value = 0;
        for (int shift = 0; ; shift += 7)
        {
            byte next = Take(ref bytes, 1)[0];
            value |= (ulong)(next & 0x7F) << shift;
            // A clear highest bit marks the last byte.
            if (next < 0x80)
                return (long)value;
        }
    }

    /// <summary>
    /// Cuts bytes off the front and moves the caller's span past them. When fewer are left than
    /// asked for, the slice throws, so a record that is cut short cannot pass.
    /// </summary>
    private static ReadOnlySpan<byte> Take(ref ReadOnlySpan<byte> bytes, int count)
    {
        var taken = bytes[..count];
        bytes = bytes[count..];
        return taken;
    }
}
