using System.Xml;

namespace Lumaret.Engine;

/// <summary>Keeps templates and drawings from being so deep that walking them would take the whole stack, which ends the program.</summary>
internal static class XmlDepth
{
    private const int Most = 50;

    /// <returns>The same text.</returns>
    /// <exception cref="InvalidDataException">Its elements lie in each other too often.</exception>
    /// <exception cref="XmlException">It is no XML.</exception>
    public static string Check(string xml)
    {
        if (xml.AsSpan().Count("</") <= Most)
            return xml; // most are known at a glance
        using var elements = XmlReader.Create(new StringReader(xml), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
        while (elements.Read())
            if (elements.Depth > Most)
                throw new InvalidDataException($"elements cannot lie in each other more than {Most} times");
        return xml;
    }
}
