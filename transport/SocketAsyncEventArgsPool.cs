using System.Net.Sockets;

namespace Ostrel;

/// <summary>The contexts of socket operations that no connection uses at the moment.</summary>
public sealed class SocketAsyncEventArgsPool(int capacity)
{
    readonly Stack<SocketAsyncEventArgs> m_pool = new(capacity);

    public void Push(SocketAsyncEventArgs item)
    {
        if (item == null)
            throw new ArgumentNullException(null, "Items added to a SocketAsyncEventArgsPool cannot be null");

        lock (m_pool)
        {
            if (m_pool.Contains(item))
                throw new InvalidOperationException("Already exist item.");
            m_pool.Push(item);
        }
    }

    /// <summary>Returns null if the pool is empty.</summary>
    public SocketAsyncEventArgs? Pop()
    {
        lock (m_pool)
            return m_pool.TryPop(out var item) ? item : null;
    }
}
