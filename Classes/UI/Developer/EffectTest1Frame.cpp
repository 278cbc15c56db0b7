/*
 * Lists the nodes of a typed folder, and for the chosen one loads its states and effect steps,
 * plays it and shows the steps. _loadXML fills m_ids, which _loadEffectByIDXML needs to find a
 * node's file. m_id and m_state hold the current choice: a new node starts in state 0, and a state
 * button changes both the step list and the playing node. Messages and explanations of steps share
 * the tip canvas, which is hidden again when a node plays.
 */
#include "Classes/UI/Developer/EffectTest1Frame.h"

#include <json/json.h>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Files.h"
#include "map/INode.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_UI.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

using engine::Files;

constexpr int States = 8, FilesBelow = 2000;  // an effect file's number is that of its node, less 2000
constexpr const char *Ids = "ListBoxID", *Steps = "ListBoxEff", *Client = "EditClientPath", *Folder = "EditXMLPath";

static std::string settingsFile() { return Files::instance()->getWritablePath() + "EffectTest.tp"; }

void EffectTest1Frame::Show() {
    BaseFrame::Show();
    // The saved folder must be in its box before _loadXML reads that box.
    _readData();
    if (!Get<D_EditBox>(Folder)->GetText().empty()) _loadXML();
}

void EffectTest1Frame::_initUI() {
    const std::string folder = Files::instance()->fullPath("xml");
    Get<D_EditBox>(Folder)->SetText(folder);
    // The client's path is the parent of the xml folder: "a/b/xml" gives "a/b".
    Get<D_EditBox>(Client)->SetText(folder.substr(0, folder.rfind('/')));
    Visible("CanvasTips", false);
    Text("CanvasTips.Info", "");
    if (GetControl("Close")) Click("Close", [this] { Close(false); });
    // Settings are written only here, so the saved EffectID is the node chosen when the button was
    // tapped.
    Click("BtnLoad", [this] {
        _loadXML();
        _saveData();
    });
    Click("BtnReadCreate", &EffectTest1Frame::_readCreate);
    // Plays at the normal size but keeps m_scale, which the next tap on a state button applies
    // again.
    Click("BtnPlay", [this] { _playEffectByID(m_id, false); });
    Click("BtnScaleLoad", [this] {
        m_scale = float(atof(Get<D_EditBox>("EditScale")->GetText().c_str()));
        _playEffectByID(m_id, true);
    });
    ForEach("CanvasState.Btn%d", 0, States - 1, [this](D_Canvas& button, int state) {
        button.OnClick([this, state](D_Control*) { _stateChangeEvent(state); });
    });
}

// ---- settings from the last use

void EffectTest1Frame::_readData() {
    Json::Value saved;
    if (!Files::instance()->exists(settingsFile())) return;
    // A file that isn't a JSON object leaves the boxes as _initUI filled them.
    if (!CreateJsonValue(Files::instance()->read(settingsFile()).value_or(""), saved) || !saved.isObject()) return;
    // EffectID is saved as a number, so it's accepted if it converts to text. Null converts too,
    // to empty text, and is excluded so that a missing key doesn't clear its box.
    for (const auto& [key, box] : {std::pair("ClientPath", Client), {"ClientXMLPath", Folder}, {"EffectID", "EditID"}})
        if (saved[key].isConvertibleTo(Json::stringValue) && !saved[key].isNull())
            Get<D_EditBox>(box)->SetText(saved[key].asString());
}

void EffectTest1Frame::_saveData() {
    Json::Value saved;
    saved["ClientPath"] = Get<D_EditBox>(Client)->GetText();
    saved["ClientXMLPath"] = Get<D_EditBox>(Folder)->GetText();
    saved["EffectID"] = m_id;
    Json::StreamWriterBuilder compact;
    compact["indentation"] = "";
    Files::instance()->write(settingsFile(), Json::writeString(compact, saved));
}

// ---- the files

std::string EffectTest1Frame::_inFolder(const std::string& file) {
    const std::string folder = Get<D_EditBox>(Folder)->GetText();
    // Either kind of slash may end the typed folder: "data/xml" and "data/xml/" both lead to
    // "data/xml/node/NodeList.xml".
    return folder.ends_with('/') || folder.ends_with('\\') ? folder + file : folder + '/' + file;
}

void EffectTest1Frame::_loadXML() {
    constexpr int First = 8000, Last = 8999, Missing = 951922;
    m_ids.clear();
    const auto document = Tinyxml_loader::LoadTiXmlCodument(_inFolder("node/NodeList.xml"));
    // Without a document the row is empty and the loop does nothing, so the message below appears
    // and the list is emptied.
    for (XmlRow node : document ? XmlRow(*document) : XmlRow())
        if (const int id = node("Id"); id >= First && id <= Last)
            m_ids[id] = node.begin() ? std::string(node.begin()("FileName")) : "";
    if (m_ids.empty()) _tell(GetTextInfo(Missing));
    auto* list = Get<D_ListBox>(Ids);
    list->Build(int(m_ids.size()));
    // The map is sorted, so the rows show ascending ids; the iterator moves on by one with each
    // row.
    auto each = m_ids.begin();
    for (int row = 0; row < list->Count(); ++row) {
        auto& cell = *list->Data(row)->Get<D_Canvas>("A");
        const int id = (each++)->first;
        // _onSelectIdEvent compares this tag to find the row to highlight.
        cell.setTag(id);
        cell.Visible("Bkg", id == m_id);
        cell.Text("Lab", "%d", id);
        cell.OnClick([this, id](D_Control*) { _onSelectIdEvent(id); });
    }
}

// Files that don't name the list of states have it first.
static XmlRow statesIn(const XmlRow& root) {
    if (!root) return root;
    const XmlRow named = root.child("StatusList");
    return named ? named : root.begin();
}

void EffectTest1Frame::_loadXMLData(const std::string& name) {
    m_states.clear();
    const auto document = Tinyxml_loader::LoadTiXmlCodument(_inFolder("node/" + name));
    for (XmlRow state : statesIn(document ? XmlRow(*document) : XmlRow())) m_states[state("Id")] = state("EffectId");
}

// Reads a state's first texture and its steps. A step's values are taken by place: 0.5, 3, 10, 20
// is a delay of 0.5, type 3 and the parameters 10 and 20. A missing delay or type becomes 0, and
// parameters after the thirtieth are ignored.
EffectTest1Frame::T_EffectTest1ActionData EffectTest1Frame::_readAction(const XmlRow& state) {
    constexpr size_t MostParameters = 30;
    T_EffectTest1ActionData action;
    if (const XmlRow texture = state.child("Textures") ? state.child("Textures").begin() : XmlRow())
        action.texture = std::string(texture("fn"));
    for (XmlRow row : state.child("effects")) {
        const std::vector<XmlValue> values = row.values();
        T_EffectTest1Effect& step = action.steps.emplace_back();
        step.delay = values.empty() ? 0 : float(values[0]);
        step.type = values.size() < 2 ? 0 : i32(values[1]);
        for (size_t i = 2; i < values.size() && i < 2 + MostParameters; ++i) step.parameters.push_back(values[i]);
    }
    return action;
}

void EffectTest1Frame::_loadXMLEffect(int number) {
    m_actions.clear();
    const auto document = Tinyxml_loader::LoadTiXmlCodument(_inFolder(FormatText("effect/%d.xml", {number})));
    // States without steps are left out of m_actions, so _initEffectList finds no action for them
    // and shows an empty list.
    for (XmlRow state : statesIn(document ? XmlRow(*document) : XmlRow()))
        if (T_EffectTest1ActionData action = _readAction(state); !action.steps.empty())
            m_actions[state("Id")] = std::move(action);
    // The list also reads m_states, so that map must be up to date before this method is called.
    _initEffectList();
}

// ---- a node

void EffectTest1Frame::_onSelectIdEvent(int id) {
    m_id = id;
    m_state = 0;
    auto* list = Get<D_ListBox>(Ids);
    for (int row = 0; row < list->Count(); ++row) {
        auto& cell = *list->Data(row)->Get<D_Canvas>("A");
        cell.Visible("Bkg", cell.getTag() == id);
    }
    Get<D_EditBox>("EditID")->SetText(std::to_string(id));
    _loadEffectByIDXML(id);
    _playEffectByID(id, false);
}

void EffectTest1Frame::_readCreate() {
    constexpr int Unknown = 951923;
    const int id = atoi(Get<D_EditBox>("EditID")->GetText().c_str());
    int level = 0;
    // An id that NodeManager doesn't know is reported, and the current node stays chosen.
    if (!NodeManager::GetInstance()->GetNodeInfo(id, level)) return _tell(FormatText(GetTextInfo(Unknown), {id}));
    _onSelectIdEvent(id);
}

void EffectTest1Frame::_loadEffectByIDXML(int id) {
    constexpr const char* WithoutStates = "2076.xml";
    const auto file = m_ids.find(id);
    if (file == m_ids.end()) return;
    // m_states stays empty for the file named above. _initEffectList then shows the action's
    // texture instead of an effect number.
    m_states.clear();
    if (file->second != WithoutStates) _loadXMLData(file->second);
    // Node 8123 has its steps in effect/6123.xml.
    _loadXMLEffect(id - FilesBelow);
    m_scale = 1;
    Get<D_EditBox>("EditScale")->SetText("1.00");
}

void EffectTest1Frame::_playEffectByID(int id, bool scaled) {
    // m_node still holds a reference, so the old node outlives its removal until the next line
    // replaces it.
    if (m_node) m_node->removeFromParent();
    m_node = NodeManager::GetInstance()->GetNode(id, 1);
    if (!m_node) return;
    Visible("CanvasTips", false);
    Get("ShowView.Centre")->addChild(m_node);
    m_node->Play(m_state);
    m_node->PlayWithoutMap();
    // The typed scale multiplies the screen's own: with a fixed scale of 0.5 and a typed 2, the
    // node gets 1, or 0.5 if not scaled.
    m_node->setScale(D_UI::m_pThis->GetFixedScale() * (scaled ? m_scale : 1));
}

void EffectTest1Frame::_stateChangeEvent(int state) {
    constexpr int Shown = 951921;
    // m_id is 0 until a node has been chosen, and there is nothing to play before that.
    if (m_id < 1) return;
    m_state = state;
    TextId("CanvasState.Lab", Shown, state);
    _initEffectList();
    _playEffectByID(m_id, true);
}

// ---- steps of the effect. A tap on a step explains its parameters.

void EffectTest1Frame::_initEffectList() {
    constexpr int Kinds = 951930, LastKind = 23;  // the texts of the kinds
    const auto state = m_states.find(m_state);
    const auto action = m_actions.find(m_state);
    std::string effect = state == m_states.end() ? "" : std::to_string(state->second);
    if (m_states.empty() && action != m_actions.end()) effect = action->second.texture;
    Get<D_EditBox>("EditImagePath")->SetText(effect);
    const auto steps = action == m_actions.end() ? std::vector<T_EffectTest1Effect>() : action->second.steps;
    auto* list = Get<D_ListBox>(Steps);
    list->Build(int(steps.size()));
    for (int row = 0; row < list->Count(); ++row) {
        const T_EffectTest1Effect& step = steps[size_t(row)];
        auto& cell = *list->Data(row)->Get<D_Canvas>("A");
        cell.Visible("Bkg", false);
        cell.Text("Lab", "DelayTime:%f, Type:%d", step.delay, step.type);
        // Types 1 to 23 have a text: type 3 uses 951933. Others show just their parameters.
        std::string tip = step.type > 0 && step.type <= LastKind ? GetTextInfo(u32(Kinds + step.type)) : "";
        // Six digits hide the rounding of floats: 0.1f appears as 0.1, not as 0.100000001.
        for (float value : step.parameters) tip += FormatText("  %s", {Json::valueToString(double(value), 6)});
        // The tip is captured by value, because the steps it was built from are a local copy.
        cell.OnClick([this, tip](D_Control*) { _tell(tip); });
    }
}

void EffectTest1Frame::_tell(const std::string& text) {
    Visible("CanvasTips");
    Text("CanvasTips.Info", text);
}
