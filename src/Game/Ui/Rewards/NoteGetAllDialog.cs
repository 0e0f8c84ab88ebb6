using Tempolane.Engine;

namespace Vay;

/// <summary>Announces several received note bonuses in a list.</summary>
public sealed class NoteGetAllDialog : AnnouncementDialog
{
    [FromScene] private NoteGetListController _listController;

    public void Setup(IEnumerable<int> datas)
    {
        _listController.Init();
        _listController.SetData(datas);
    }
}
