// The editor's maps in the content folder, which game and server share: an XML file for the editor, and a file in the
// game's own format.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/GuildWar/WorldGrid.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Developer/MapEdit.h"
#include "engine/Files.h"
#include "uitoolkit/D_EditBox.h"

// Turns the map name typed into #EditRead into a path under kq_data, and loads or saves the map
// there. _file() reports a name that won't do and returns nothing, so its callers stop without a
// message of their own. A load or a successful save ends in _noteSaved(), which keeps a hash of
// the map's XML. _askUnlessSaved() compares that hash with the present map and asks before a step
// that would lose work.
std::optional<std::string> MapEdit::_file() {
    constexpr int BadName = 984010;
    constexpr size_t Longest = 18;
    const std::string& name = Get<D_EditBox>("#EditRead")->GetText();
    const auto isPlain = [](char c) { return isalnum(u8(c)) || c == '_' || c == '-'; };
    if (!name.empty() && name.size() <= Longest && std::ranges::all_of(name, isPlain))
        return engine::Files::instance()->fullPath("kq_data") + "/" + name;
    _tell(BadName);
    return {};
}

void MapEdit::_readMapXML() {
    constexpr int HasRead = 984011, NoMap = 984012, TakesItsPlace = 977901;
    const auto file = _file();
    if (!file) return;
    // A temporary object tries the file first, so a bad file is reported before the user is asked
    // and before world() loads it.
    if (!StaticDB_Thorns().LoadMapXML(*file + ".xml")) return _tell(NoMap);
    _askUnlessSaved(TakesItsPlace, [this, map = *file + ".xml"] {
        world()->LoadMapXML(map);
        _showMap();
        _noteSaved();
        _tell(HasRead);
    });
}

// Only a map may be replaced by a map, because the game's tables lie in the same folder.
void MapEdit::_saveWriteIn() {
    constexpr int HasSaved = 984013, NotSaved = 984014, OtherFile = 984015, OtherGrid = 984016;
    const auto file = _file();
    if (!file) return;
    const auto* files = engine::Files::instance();
    // A missing file is free. One that exists must contain the sign, and one that can't be read
    // counts as taken.
    const auto isFree = [=](const std::string& name, const char* sign) {
        return !files->exists(name) || files->read(name).value_or("").find(sign) != std::string::npos;
    };
    const std::string xml = *file + ".xml", data = *file + ".data";
    const bool isWars = file->ends_with("/HugeWorld2");
    if (isWars && (grid().CellX != NationsGrid.size || grid().CellY != NationsGrid.size)) return _tell(OtherGrid);
    // Both files are checked before the first write, so a refusal leaves both as they were.
    if (!isFree(xml, "<NationArea") || !isFree(data, "===Lands===")) return _tell(OtherFile);
    const bool isSaved = files->write(xml, world()->GetMapXML()) && files->write(data, world()->GetMapData());
    if (isSaved) _noteSaved();
    _tell(isSaved ? HasSaved : NotSaved);
}

static size_t fingerprint() { return std::hash<std::string>()(StaticDB_Thorns::m_pThis->GetMapXML()); }

void MapEdit::_noteSaved() { m_saved = fingerprint(); }

void MapEdit::_askUnlessSaved(int question, std::function<void()> step) {
    if (fingerprint() == m_saved) return step();
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, _words(question), std::move(step));
}
