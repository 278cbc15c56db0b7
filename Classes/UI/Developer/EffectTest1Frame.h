#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "map/INode.h"

class XmlRow;

// A tool for makers of effects: lists a folder's nodes that have effects, plays each in its eight states and at any
// size, and shows the steps of which the state's effect consists.
class EffectTest1Frame : public BaseFrame {
  public:
    static inline Single<EffectTest1Frame> m_pThis;
    EffectTest1Frame() : BaseFrame("EffectTest1Frame.xml", Frame_Centred) {}
    void Show() override;

    INode* GetShownNode() const { return m_node; }

  private:
    struct T_EffectTest1Effect {
        float delay;
        int type;
        std::vector<float> parameters;
    };
    struct T_EffectTest1ActionData {
        std::string texture;
        std::vector<T_EffectTest1Effect> steps;
    };
    void _initUI() override;

    // ---- settings from the last use
    void _readData();
    void _saveData();

    // ---- the files of the typed folder
    std::string _inFolder(const std::string& file);
    void _loadXML();
    void _loadXMLData(const std::string& name);
    void _loadXMLEffect(int number);
    static T_EffectTest1ActionData _readAction(const XmlRow& state);

    void _onSelectIdEvent(int id);
    void _readCreate();
    void _loadEffectByIDXML(int id);
    void _playEffectByID(int id, bool scaled);
    void _stateChangeEvent(int state);
    void _initEffectList();
    void _tell(const std::string& text);

    int m_id = 0, m_state = 0;
    float m_scale = 1;
    engine::Ptr<INode> m_node;                         // the shown node
    std::map<int, std::string> m_ids;                  // node ids, with their files
    std::map<int, int> m_states;                       // the effect of each state
    std::map<int, T_EffectTest1ActionData> m_actions;  // by state
};
