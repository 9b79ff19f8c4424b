namespace Kestrune;

/// <summary>Sends the player's state to the server: the user row, the mails and every section saved since the last time.</summary>
public sealed class PropertySync
{
    /// <summary>The approximate number of rows that fit into one message.</summary>
    const int MostRows = 4000;

    public void Init() => PropertyStorage.PropertyChangedEvent += Sync;
    public void Release() => PropertyStorage.PropertyChangedEvent -= Sync;

    /// <summary>Without a connection everything waits for the next time.</summary>
    void Sync(PropertySyncType syncType, int type, long id, long subId)
    {
        if (syncType != PropertySyncType.SEND_ALL || !NetworkManager.Instance.IsConnected())
            return;

        var storage = Player.Instance.Storage;
        var part = new List<PropertySyncType>();
        var rows = 0;
        foreach (var section in BinaryLog.Sections(PropertySyncType.HERO))
        {
            if (!BinaryLog.Instance.DataChanged(section) || storage.GetSection(section) is not { } content)
                continue;

            var size = CountRows(content);
            if (part.Count > 0 && rows + size > MostRows)
            {
                SendPacket.Property.PropertySyncReq(storage.Share(part));
                part.Clear();
                rows = 0;
            }

            part.Add(section);
            rows += size;
        }

        SendPacket.Property.PropertySyncReq(storage.Share(part));
        foreach (var section in BinaryLog.Sections())
            BinaryLog.Instance.ResetDataChanged(section);
    }

    static int CountRows(object content)
    {
        if (content is System.Collections.IDictionary map)
        {
            var rows = 0;
            foreach (var inner in map.Values)
                rows += CountRows(inner!);
            return rows;
        }

        return content is System.Collections.ICollection list ? list.Count : 1;
    }
}
