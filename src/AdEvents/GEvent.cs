/*
 * Describes one record as protobuf messages and turns it into bytes. A caller fills a GEvent, puts
 * the details into its EventMeta and lists the networks' answers there as GVendor items;
 * EventV1.Write then serializes the whole tree at once. Only the ProtoMember numbers identify a
 * value in the bytes, so a property can be renamed freely, but a changed or reused number makes a
 * reader take one value for another. Strings and collections start out empty, so those that nobody
 * sets add nothing to the bytes.
 */
using System.ComponentModel;
using ProtoBuf;
using ProtoBuf.Meta;

namespace Lumaret.AdEvents;

/// <summary>
/// A step in the life of an ad, or something else that the collector learns. Texts that are empty and numbers that are 0 are
/// not sent. The numbers that are missing here belong to what only other devices know.
/// </summary>
[ProtoContract]
public sealed class GEvent
{
    /// <summary>
    /// protobuf-net leaves out a text that equals its DefaultValue, so the attribute and the
    /// initial value must stay alike. If they differed, reading a record back into this class would
    /// give the initial value in place of the text left out.
    /// </summary>
    [ProtoMember(1), DefaultValue("")] public string GdprStatus { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string EventName { get; set; } = "";
    /// <summary>
    /// Null writes nothing, while 0 writes the bytes 18 00. A plain uint would lose the 0, which
    /// the EventName enum has for request_summary.
    /// </summary>
    [ProtoMember(3)] public uint? EventType { get; set; } // sent even when it is 0
    [ProtoMember(4)] public ulong EventTime { get; set; }
    /// <summary>
    /// Written as a plain varint, in which a negative number such as -5 takes ten bytes; a reader
    /// has to declare it int32, not sint32.
    /// </summary>
    [ProtoMember(5)] public int TimeZone { get; set; }
    [ProtoMember(6), DefaultValue("")] public string Uuid { get; set; } = "";
    [ProtoMember(7), DefaultValue("")] public string CustomerUserId { get; set; } = "";
    [ProtoMember(8), DefaultValue("")] public string CustomerUserIdType { get; set; } = "";
    [ProtoMember(11), DefaultValue("")] public string Gaid { get; set; } = "";
    [ProtoMember(12), DefaultValue("")] public string AppsflyerId { get; set; } = "";
    [ProtoMember(13), DefaultValue("")] public string AppInstanceId { get; set; } = "";
    [ProtoMember(15), DefaultValue("")] public string AppBundle { get; set; } = "";
    [ProtoMember(16), DefaultValue("")] public string AppVersionName { get; set; } = "";
    [ProtoMember(17)] public int AppVersionCode { get; set; }
    [ProtoMember(18), DefaultValue("")] public string DeviceType { get; set; } = "";
    [ProtoMember(21), DefaultValue("")] public string Language { get; set; } = "";
    [ProtoMember(25), DefaultValue("")] public string OsVersion { get; set; } = "";
    [ProtoMember(26), DefaultValue("")] public string Country { get; set; } = "";
    [ProtoMember(27), DefaultValue("")] public string CountrySource { get; set; } = "";
    [ProtoMember(28), DefaultValue("")] public string Platform { get; set; } = "";
    [ProtoMember(29), DefaultValue("")] public string SdkVersion { get; set; } = "";
    [ProtoMember(31), DefaultValue("")] public string Channel { get; set; } = "";
    [ProtoMember(32), DefaultValue("")] public string Media { get; set; } = "";
    [ProtoMember(33), DefaultValue("")] public string Campaign { get; set; } = "";
    [ProtoMember(34), DefaultValue("")] public string Adset { get; set; } = "";
    [ProtoMember(35), DefaultValue("")] public string Creative { get; set; } = "";
    [ProtoMember(36)] public long ActivatingTime { get; set; }
    [ProtoMember(37), DefaultValue("")] public string Account { get; set; } = "";
    [ProtoMember(38)] public int Apiv { get; set; }
    [ProtoMember(39), DefaultValue("")] public string RequestId { get; set; } = "";
    /// <summary>
    /// A new record already holds an empty message here, which is written as C2 02 00 (number 40,
    /// length 0), so the field is there even when no detail is set.
    /// </summary>
    [ProtoMember(40, IsRequired = true)] public GEventMeta EventMeta { get; set; } = new();
}

/// <summary>What belongs to one kind of event.</summary>
[ProtoContract]
public sealed class GEventMeta
{
    [ProtoMember(1), DefaultValue("")] public string AdChanceName { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string AdFormat { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string Vendor { get; set; } = "";
    [ProtoMember(4), DefaultValue("")] public string Id { get; set; } = "";
    [ProtoMember(5)] public long StartTime { get; set; }
    [ProtoMember(6)] public long EndTime { get; set; }
    [ProtoMember(7)] public long Duration { get; set; }
    [ProtoMember(8)] public int AdFinish { get; set; }
    [ProtoMember(9)] public double Ecpm { get; set; }
    [ProtoMember(10), DefaultValue("")] public string PlacementName { get; set; } = "";
    [ProtoMember(11), DefaultValue("")] public string PlacementTagid { get; set; } = "";
    /// <summary>
    /// Each item becomes a message of its own under number 12, in the order of the list.
    /// </summary>
    [ProtoMember(12)] public List<GVendor> RequestLists { get; set; } = [];
    [ProtoMember(13)] public int SlotId { get; set; }
    [ProtoMember(14)] public double Value { get; set; }
    /// <summary>
    /// A protobuf map: each pair is written as a small message with the key as 1 and the value as
    /// 2. Readers must not rely on the order of the pairs.
    /// </summary>
    [ProtoMember(16)] public Dictionary<string, string> Extras { get; set; } = [];
}

/// <summary>What one network has answered when it was asked for an ad.</summary>
[ProtoContract]
public sealed class GVendor
{
    /// <summary>
    /// Numbers count within their own class: Vendor is 1 here but 3 in GEventMeta, so a member
    /// copied from there needs a new number.
    /// </summary>
    [ProtoMember(1), DefaultValue("")] public string Vendor { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string AdFormat { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string Id { get; set; } = "";
    [ProtoMember(4)] public double Ecpm { get; set; }
    [ProtoMember(5)] public long Duration { get; set; }
    [ProtoMember(6), DefaultValue("")] public string LoadResult { get; set; } = "";
    [ProtoMember(7), DefaultValue("")] public string VendorResultCode { get; set; } = "";
    [ProtoMember(8), DefaultValue("")] public string VendorResultMsg { get; set; } = "";
    [ProtoMember(9), DefaultValue("")] public string AdapterVersion { get; set; } = "";
    [ProtoMember(10)] public Dictionary<string, string> Extras { get; set; } = [];
}

/// <summary>Writes records. The compiler fills it in, as the game runs without code that emits code.</summary>
#pragma warning disable PBN9001 // may still change; the package protobuf-net reads the same classes by reflection
[ProtoModel, ProtoSerializable(typeof(GEvent))]
#pragma warning restore PBN9001
public partial class EventV1 : TypeModel
{
    /// <summary>
    /// The bytes carry no length in front. Whoever puts several records into one stream has to
    /// separate them, as protobuf would read them joined together as a single merged record.
    /// </summary>
    public static byte[] Write(GEvent record)
    {
        using var bytes = new MemoryStream();
        Instance.Serialize(bytes, record);
        return bytes.ToArray();
    }
}
