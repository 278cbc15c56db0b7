#pragma once
#include "map/INode.h"

// A numbered effect of xml/act/UIEffect.xml.
struct UIEffectData {
    int kind = 0;
    engine::Size design;             // size of the window for which the effect was made; 0: the effect isn't scaled
    std::array<float, 25> params{};  // their meaning depends on the kind
    float operator()(int number) const { return params[number - 1]; }  // counted from 1, as in the files
};

// Plays small effects on controls and screens: a node of the catalogue that plays, circles or flies.
class UIEffectPlayer : public engine::Ref {
  public:
    static UIEffectPlayer* GetInstance();

    // Returns the handle of the running effect, or -1. done: called at the effect's end.
    int PlayEffect(int id, engine::Node* parent, engine::Node* container = nullptr,
                   engine::Handler<void(int)> done = {}, int status = 0, engine::Node* anchor = nullptr);
    void StopEffect(int handle, int silent = 0);
    void StopAllEffect();
    engine::Node* getChild(int handle) const;
    float getParamData(int handle, int index) const;  // index: from 0

    // ---- changes of a running effect
    void ChageEffectStatus(int handle, int status, engine::Handler<bool(INode*)> ended = {});
    void ChangeTexture(int handle, int childTag, int nodeId, int status);
    void AddTexture(int handle, const std::string& file, float scale);
    void AddTexture(int handle, engine::Node* child, float scale);
    void PlayStopCurFrameId(INode* node, int frame);
    // Turns the children around the middle; the radius swings on the way.
    bool RotateEffect(int handle, float degrees, float seconds, engine::Handler<void(int)> done, float radiusSwing);
    // Moves each child |steps| places on; the children's tags are group x 100 + place.
    bool ExchangeLocation(int handle, int steps, float seconds, engine::Handler<void(int)> done);

  private:
    struct Running {
        const UIEffectData* data;
        engine::Weak<engine::Node> node;
        engine::Handler<void(int)> done;
        engine::Handler<bool(INode*)> statusEnded;
        float timeLeft = 0;  // 0: the effect ends by itself
        bool stopsInTime = false;
        engine::Ptr<engine::Node> onControl = {};  // set for an effect that no control holds
    };

    UIEffectPlayer();
    static engine::Point _scaleFor(const UIEffectData& data, const engine::Node* parent);
    int _begin(const UIEffectData& data, engine::Node* node, engine::Handler<void(int)> done, float seconds);
    int _playAround(const UIEffectData& data, engine::Node* parent, engine::Node* container,
                    engine::Handler<void(int)> done, engine::Point scale);
    int _playAcross(const UIEffectData& data, engine::Node* parent, engine::Node* container,
                    engine::Handler<void(int)> done, engine::Point scale);
    int _playBetween(const UIEffectData& data, engine::Node* parent, engine::Node* container, engine::Node* goal,
                     engine::Handler<void(int)> done, engine::Point scale);
    int _playOn(const UIEffectData& data, engine::Node* parent, engine::Handler<void(int)> done, int status,
                engine::Node* anchor, engine::Point scale);
    Running* _find(int handle);
    void OnFrame(float dt);
    bool OnActionEnd(INode* node);
    bool UIEffectCallback(INode* node);
    void _end(int handle, bool silent);

    std::map<int, UIEffectData> m_effects;
    std::map<int, Running> m_running;
    int m_lastHandle = 0;
};
