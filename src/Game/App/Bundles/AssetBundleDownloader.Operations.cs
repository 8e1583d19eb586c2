using Lumet;
using Plumora.Game.Services;

namespace Plumora.Game.App;

public sealed partial class AssetBundleDownloader
{
    private readonly Dictionary<string, DownloadingOperation> m_operations = [];

    /// <summary>For testers. What is open stays in use until the next start.</summary>
    public static void DebugDeleteDowloadedFiles()
    {
        if (AssetBundleManager.Downloader is not { } downloader)
            return;
        foreach (string name in downloader.DownloadedNames)
        {
            Log.Info("Delete " + name);
            downloader.HandleBrokenFilePath(name);
        }

        AssetBundleManager.Instance!.DebugUnloadAllBundles();
    }

    /// <summary>One that runs under this name already is the answer, whatever it brings.</summary>
    public DownloadingOperation DownloadFiles(string operationId, IReadOnlyCollection<string> fileNames)
    {
        if (m_operations.TryGetValue(operationId, out var running))
            return running;
        var operation = new DownloadingOperation(operationId, [.. fileNames], RemoteFileNames(fileNames));
        if (fileNames.Count == 0)
            (operation.progress, operation.state) = (1, DownloadingOperation.States.Complete);
        else
            Start(operation);
        return operation;
    }

    public DownloadingOperation? GetDownloadingOperation(string operationId) => m_operations.GetValueOrDefault(operationId);

    private void Start(DownloadingOperation operation)
    {
        m_operations[operation.operationId] = operation;
        if (Hatch.Services?.Assets is { } assets)
            assets.Load(operation.remoteFileNames, Take, Fail, (_, _, total, loaded) => operation.progress = total > 0 ? (float)(loaded / total) : 0);
        else
            Fail([], operation.remoteFileNames, Assets.ErrorCode.ErrorOther, "There is no session");

        void Take(IReadOnlyDictionary<string, string> paths)
        {
            // The services answer with whatever they have.
            string[] missing = [.. operation.remoteFileNames.Where(name => !paths.ContainsKey(name))];
            if (missing.Length > 0)
            {
                Fail([.. paths.Keys], missing, Assets.ErrorCode.ErrorAssetNotFound, "Not all files are there.");
                return;
            }

            for (int i = 0; i < operation.fileNames.Length; i++)
                m_downloadedFiles[operation.fileNames[i]] = paths[operation.remoteFileNames[i]];
            Save();
            End(DownloadingOperation.States.Complete);
        }

        void Fail(IReadOnlyList<string> loaded, IReadOnlyList<string> missing, Assets.ErrorCode code, string message)
        {
            Log.Error($"Failed to download asset bundle file. Status: {code} {message} Missing: {string.Join(',', missing)}");
            End(DownloadingOperation.States.Failed);
        }

        void End(DownloadingOperation.States state)
        {
            operation.state = state;
            m_operations.Remove(operation.operationId);
        }
    }

    public sealed class DownloadingOperation(string operationId, string[] fileNames, string[] remoteFileNames)
    {
        public readonly string operationId = operationId;
        public readonly string[] fileNames = fileNames;
        public readonly string[] remoteFileNames = remoteFileNames;

        /// <summary>From 0 to 1.</summary>
        public float progress;

        public States state;

        public enum States
        {
            Active = 0,
            Complete = 1,
            Failed = 2,
        }
    }
}
