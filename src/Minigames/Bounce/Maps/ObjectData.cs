using System.Xml.Linq;

namespace Lumenwise.Minigames.Bounce.Maps;

/// <summary>A thing of a tile map. Its place and size are in the map's pixels.</summary>
/// <param name="propertyNodeList">What else is known of it, or none.</param>
public sealed record ObjectData(string name, string type, int widthByCell, int heightByCell, int x, int y, int w, int h, IReadOnlyList<XElement>? propertyNodeList);

public sealed record ObjectGroupData(string name, List<ObjectData> objects);
