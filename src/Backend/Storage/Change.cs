using System.Diagnostics;

namespace Plumora.Backend.Storage;

/// <summary>What somebody wants to change, and waits for.</summary>
/// <param name="make">Answers what tells them the result.</param>
/// <param name="refuse">Says nothing to whoever was told already.</param>
internal sealed class Change(Func<Transaction, Action> make, Action<Exception> refuse)
{
    private readonly long m_asked = Stopwatch.GetTimestamp();
    private Action m_tell = static () => { };

    public TimeSpan Waiting => Stopwatch.GetElapsedTime(m_asked);

    /// <summary>Answers whether it erases something.</summary>
    public bool Make(Connection connection)
    {
        var transaction = new Transaction(connection);
        m_tell = make(transaction);
        return transaction.IsErasure;
    }

    /// <summary>In the transaction of others. When it is refused, what they have changed stays. It throws when a fault of the file has undone all of it.</summary>
    public bool MakeAlong(Connection connection)
    {
        bool isErasure = false;
        connection.End("SAVEPOINT along");
        try
        {
            isErasure = Make(connection);
        }
        catch (Exception fault) when (connection.IsChanging)
        {
            connection.End("ROLLBACK TO along");
            m_tell = () => refuse(fault);
        }

        connection.End("RELEASE along");
        return isErasure;
    }

    public void Tell() => m_tell();

    public void Refuse(Exception fault) => refuse(fault);
}
