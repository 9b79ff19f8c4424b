using System.Net.Sockets;

namespace Ostrel;

/// <summary>One large array, divided into the receive buffers of several connections.</summary>
public sealed class BufferManager(int totalBytes, int bufferSize)
{
    byte[] m_buffer = [];
    int m_currentIndex;

    public void InitBuffer() => m_buffer = new byte[totalBytes];

    /// <summary>Gives the next part of the array to a context. Returns false if none is left.</summary>
    public bool SetBuffer(SocketAsyncEventArgs args)
    {
        if (m_currentIndex > totalBytes - bufferSize)
            return false;

        args.SetBuffer(m_buffer.AsMemory(m_currentIndex, bufferSize));
        m_currentIndex += bufferSize;
        return true;
    }
}
