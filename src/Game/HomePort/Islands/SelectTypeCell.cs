using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>One of several types to choose from; it may still be locked. For the guild's coast batteries.</summary>
public sealed class SelectTypeCell : Component
{
    public Button? selectBtn;
    public SceneObject? selectBtnObject;
    public SceneObject? unSelectObject;
    public SceneObject? lockSelectObject;

    /// <summary>Told with the type.</summary>
    public Action<int>? SelectTypeChange;

    private int currentArtillyTypeID;
    private bool isLock;

    public int GetCurrentArtillyID() => currentArtillyTypeID;

    public void SetCurrentArtillyID(int typeId, bool isLock)
    {
        (currentArtillyTypeID, this.isLock) = (typeId, isLock);
        selectBtn!.IsInteractable = !isLock;
        selectBtnObject!.SetActive(!isLock);
        unSelectObject!.SetActive(!isLock);
        lockSelectObject!.SetActive(isLock);
    }

    public void InitCurrentIsSelect(bool selected)
    {
        if (isLock)
            return;
        selectBtnObject!.SetActive(selected);
        unSelectObject!.SetActive(!selected);
    }

    protected override void OnStarted() =>
        selectBtn.onClickAddListener(() => SelectTypeChange?.Invoke(currentArtillyTypeID));
}
