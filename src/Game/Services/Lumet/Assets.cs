using System.Security.Cryptography;
using Plumora.Engine;

namespace Lumet;

/// <summary>Remote files: fetched once, then kept on this device until their content changes.</summary>
public class Assets(Session session, bool enableResume) : LumetService(session)
{
    private const string FolderName = "files/";

    public delegate void SuccessCallback(IReadOnlyDictionary<string, string> paths);

    public delegate void ErrorCallback(IReadOnlyList<string> assetsRequested, IReadOnlyList<string> assetsMissing, ErrorCode code, string message);

    public delegate void ProgressCallback(
        IReadOnlyDictionary<string, string> downloaded, IReadOnlyList<string> loading, double bytesTotal, double bytesLoaded);

    public enum ErrorCode
    {
        ErrorAssetNotFound = -1,
        ErrorOther = -100,
    }

    public int ConnectionTimeoutSeconds => 60;

    /// <summary>Files come whole from a server nearby, so there is never a half to go on from.</summary>
    public bool IsResuming { get; } = enableResume;

    private static IDataFiles Files => World.Current.Data;

    private static string Folder => ServicesFile.PathOf("files");

    /// <summary>Hands over the local path of each file, or the reason why there is none.</summary>
    public virtual void Load(IReadOnlyList<string> assets, SuccessCallback onSuccess, ErrorCallback onError, ProgressCallback? onProgress = null)
    {
        LoadMetadata(assets, infos => new Download(this, assets, [.. infos.Values], onSuccess, onError, onProgress).GoOn(), onError);
    }

    public void LoadMetadata(IReadOnlyList<string> assets, Action<IReadOnlyDictionary<string, Info>> onSuccess, ErrorCallback onError)
    {
        ArgumentNullException.ThrowIfNull(assets);
        List(assets, onSuccess, onError);
    }

    public void LoadMetadata(Action<IReadOnlyDictionary<string, Info>> onSuccess, ErrorCallback onError) => List(null, onSuccess, onError);

    /// <summary>Deletes each kept file that the services no longer offer, and names them.</summary>
    public void RemoveObsoleteAssets(Action<IReadOnlyList<string>> onComplete, Action<ErrorCode, string> onError)
    {
        ArgumentNullException.ThrowIfNull(onComplete);
        ArgumentNullException.ThrowIfNull(onError);
        LoadMetadata(offered =>
        {
            List<string> obsolete = [.. Files.Files(Folder).Where(path => !offered.ContainsKey(NameOf(path)))];
            try
            {
                obsolete.ForEach(Files.Delete);
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                onError(ErrorCode.ErrorOther, fault.Message);
                return;
            }

            onComplete([.. obsolete.Select(NameOf)]);
        }, (_, _, code, message) => onError(code, message));
    }

    internal static bool IsSafeName(string name) =>
        name.Length is > 0 and <= 128 && name[0] != '.' && name.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_' or '.');

    public static string HashOf(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    private static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];

    private void List(IReadOnlyList<string>? names, Action<IReadOnlyDictionary<string, Info>> onSuccess, ErrorCallback onError)
    {
        ThrowIfDisposed();
        ArgumentNullException.ThrowIfNull(onSuccess);
        ArgumentNullException.ThrowIfNull(onError);
        Start(() => Session.Send(new ListFiles(names)), infos =>
        {
            var offered = infos.Where(static info => IsSafeName(info.Name)).ToDictionary(static info => info.Name);
            if (names is { Count: > 0 } && offered.Count == 0)
                onError(names, names, ErrorCode.ErrorAssetNotFound, "Assets not found");
            else
                onSuccess(offered);
        }, (_, message) => onError(names ?? [], names ?? [], ErrorCode.ErrorOther, message));
    }

    /// <param name="Size">In bytes.</param>
    /// <param name="Modified">Seconds since 1970-01-01 UTC.</param>
    public sealed record Info(string Name, string Hash, string CdnUrl, long Size, long Modified);

    /// <summary>Brings the files of one request, one after another.</summary>
    private sealed class Download(
        Assets service, IReadOnlyList<string> asked, List<Info> infos, SuccessCallback onSuccess, ErrorCallback onError, ProgressCallback? onProgress)
    {
        private readonly Dictionary<string, string> m_paths = [];
        private readonly double m_bytesTotal = infos.Sum(static info => info.Size);

        public void GoOn()
        {
            while (m_paths.Count < infos.Count)
            {
                var next = infos[m_paths.Count];
                string path = ServicesFile.PathOf(FolderName + next.Name);
                if (ServicesFile.ReadBytes(FolderName + next.Name) is { } kept && HashOf(kept) == next.Hash)
                {
                    m_paths[next.Name] = path;
                    continue;
                }

                service.Start(() => service.Session.Send(new ReadFile(next.Name)), bytes => Take(next, path, bytes), (_, message) => Fail(message));
                return;
            }

            onSuccess(m_paths);
        }

        private void Take(Info info, string path, byte[] bytes)
        {
            if (HashOf(bytes) != info.Hash)
            {
                Fail(info.Name + " arrived damaged");
                return;
            }

            try
            {
                Files.Replace(path, bytes);
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                Fail(fault.Message);
                return;
            }

            m_paths[info.Name] = path;
            onProgress?.Invoke(
                m_paths, [.. infos.Skip(m_paths.Count).Select(static left => left.Name)],
                m_bytesTotal, infos.Take(m_paths.Count).Sum(static done => done.Size));
            GoOn();
        }

        private void Fail(string message)
        {
            Log.Warning("Assets :: " + message);
            onError(asked, [.. asked.Where(name => !m_paths.ContainsKey(name))], ErrorCode.ErrorOther, message);
        }
    }
}
