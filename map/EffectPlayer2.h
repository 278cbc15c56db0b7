#pragma once
#include "engine/Sprite.h"
#include "map/EffectStep.h"

struct EP_TextureInfo {
    enum E_Type { One = 0, Numbered = 1, Stretched = 2 };
    int type = One, count = 1;
    engine::Size size;     // of a stretched picture
    std::string fileName;  // of numbered pictures with a place for the number
    engine::Texture* texture(int index) const;
};

struct EP_SettingsList {
    std::vector<EP_TextureInfo> textures;
    std::vector<EP_Settings> steps;  // in the order of their start times
};

// The player of scripted effects: timed steps that move, turn, scale and fade a node. A node has one effect at a time.
class EffectPlayer2 : public engine::Ref {
  public:
    using Ended = engine::Handler<void(int, engine::Node*)>;

    static EffectPlayer2* GetInstance();

    // guarded: the effect pauses when the node leaves the scene.
    engine::Node* Play(engine::Node* node, int file, int effect, Ended ended = {}, bool guarded = false);
    // Plays on a new node with the effect's own pictures. Null if there is no such effect.
    engine::Node* Play(int file, int effect, Ended ended = {}, bool guarded = false);
    void Stop(engine::Node* node);
    void Pause(engine::Node* node);
    void Resume(engine::Node* node);
    void PauseAll();
    void ResumeAll();
    bool IsPlaying(const engine::Node* node) const;

    void RefreshRandomXY();  // nodes that are thrown together scatter in the same way
    engine::Point GetRandomXY() const { return m_random; }
    const EP_SettingsList* GetSettingsList(int file, int effect);
    void SetSpeed(float speed) { m_speed = speed; }

  private:
    struct EP_EffectData {
        engine::Weak<engine::Node> node;
        const EP_SettingsList* settings;
        Ended ended;
        size_t startedSteps = 0;
        float elapsed = 0;
        bool paused = false;
        std::vector<RunningStep> running;
    };

    EffectPlayer2();
    void _OnFrame(float dt);
    static void _start(EP_EffectData& effect);
    static void _advance(EP_EffectData& effect, float dt);
    EP_EffectData* _find(const engine::Node* node) const;
    void _readFile(int file);

    std::map<int, std::string> m_files;
    std::map<std::pair<int, int>, EP_SettingsList> m_cache;
    std::vector<std::unique_ptr<EP_EffectData>> m_effects;
    float m_speed = 1;
    engine::Point m_random;
};

// A node whose effect pauses while the node is outside the scene but still kept. Its owner resumes the effect.
template <class Kind>
class RestingOutside : public Kind {
  public:
    void onExit() override {
        Kind::onExit();
        if (this->references() > 1) EffectPlayer2::GetInstance()->Pause(this);
    }
};

class EffectSprite : public RestingOutside<engine::Sprite> {
  public:
    static EffectSprite* create(const std::string& file);  // null if there is no such picture
    static EffectSprite* create(const std::string& file, engine::Rect rect);
};

class EffectSpriteBatchNode : public RestingOutside<engine::SpriteBatch> {
  public:
    static EffectSpriteBatchNode* create(const std::string& file, int capacity = 29);
};

// A child that pauses the effect of its parent when they leave the scene.
class EffectKqNode : public engine::Node {
  public:
    static EffectKqNode* create();
    void onExit() override;
};
