using System.Collections;
using Lumet;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>Remote files for everybody, one request after the other.</summary>
public sealed partial class HatchServices
{
    private const float SecondsBetweenLoads = 0.5f;

    private readonly List<AssetLoadOperation> m_loadOperationQueue = [];
    private Routine? m_loader;
    private bool m_loadingAssets;

    /// <summary>Whoever asks checks that the player who asked is still there before they use what arrives.</summary>
    public void LoadAssets(IReadOnlyList<string> names, Assets.SuccessCallback onSuccess, Assets.ErrorCallback onError)
    {
        m_loadOperationQueue.Add(new AssetLoadOperation(names, onSuccess, onError));
        if (m_loader != null && m_loadOperationQueue.Count > 1)
            return;
        m_loader?.Stop();
        m_loader = StartRoutine(ServeLoads());
    }

    private IEnumerator ServeLoads()
    {
        while (m_loadOperationQueue.Count > 0)
        {
            if (!m_loadingAssets)
            {
                m_loadingAssets = true;
                Serve(m_loadOperationQueue[0]);
            }

            yield return Wait.Seconds(SecondsBetweenLoads);
        }

        yield return null;
    }

    private void Serve(AssetLoadOperation load)
    {
        if (Assets == null)
        {
            Application.Post(() => Fail([], load.assetList, Assets.ErrorCode.ErrorOther, "There is no session"));
            return;
        }

        Assets.Load(load.assetList, paths =>
        {
            Finish();
            load.onSuccess(paths);
        }, Fail);

        void Fail(IReadOnlyList<string> loaded, IReadOnlyList<string> missing, Assets.ErrorCode code, string message)
        {
            Finish();
            load.onError(loaded, missing, code, message);
        }

        void Finish()
        {
            m_loadOperationQueue.Remove(load);
            m_loadingAssets = false;
        }
    }

    private sealed record AssetLoadOperation(IReadOnlyList<string> assetList, Assets.SuccessCallback onSuccess, Assets.ErrorCallback onError);
}
