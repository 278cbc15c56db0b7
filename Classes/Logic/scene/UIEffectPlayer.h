#pragma once
#include "map/INode.h"

// A numbered effect of xml/act/UIEffect.xml.
struct UIEffectData {
    int kind = 0;
    engine::Size design;             // of the window it was made for; 0: it isn't scaled
    std::array<float, 25> params{};  // what they mean depends on the kind
    float operator()(int number) const { return params[number - 1]; }  // counted from 1, as in the files
};

// Plays small effects on controls and screens: a node of the catalogue that plays, circles or flies.
class UIEffectPlayer : public engine::Ref {
  public:
    static UIEffectPlayer* GetInstance();

    // The handle of the running effect, or -1. done: at its end.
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
    // Lets the children change places, by |steps| places on; their tags are group x 100 + place.
    bool ExchangeLocation(int handle, int steps, float seconds, engine::Handler<void(int)> done);

  private:
    struct Running {
        const UIEffectData* data;
        engine::Weak<engine::Node> node;
        engine::Handler<void(int)> done;
        engine::Handler<bool(INode*)> statusEnded;
        float timeLeft = 0;  // 0: it ends by itself
        bool stopsInTime = false;
        engine::Ptr<engine::Node> onControl = {};  // an effect that no control holds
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
