/*
 * Loads effect files and runs their timed steps on nodes. A file is read at the first request for
 * one of its effects and kept in m_cache. Play starts the steps that are due and registers the
 * effect if anything is left to do. From then on _OnFrame advances it, starts its later steps, and
 * at the end removes it and tells its listener. A node can have one effect at a time, and the
 * node's address is the key for Stop, Pause and Resume.
 */
#include "map/EffectPlayer2.h"

#include "Classes/Logic/Tools/FormatText.h"
#include "engine/Director.h"
#include "engine/Format.h"
#include "engine/Log.h"
#include "map/EffectTool.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

using engine::Node;
using engine::Sprite;

// ---- effect files

static XmlRow read(const Tinyxml_loader::Document& document, const std::string& file) {
    // A file that can't be read gives an empty row, so the loops over it find nothing and its
    // effects count as missing.
    const XmlRow root = document ? XmlRow(*document) : XmlRow();
    if (!root) engine::log("effect file %s can't be read", file.c_str());
    return root;
}

EffectPlayer2::EffectPlayer2() {
    const std::string list = "xml/effect/EffectList.xml";
    const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData(list);
    const XmlRow root = read(document, list);
    if (const float scale = root("NodeScaleBase"); scale > 0) EffectScale::base = scale;
    for (XmlRow row : root) m_files[row("Id")] = std::string(row("fn"));
    engine::Director::instance()->scheduler().schedule(this, {this, &EffectPlayer2::_OnFrame});
}

EffectPlayer2* EffectPlayer2::GetInstance() {
    // Never deleted, so the frame callback that the constructor registers stays valid.
    static auto* player = new EffectPlayer2;
    return player;
}

static EP_TextureInfo readTexture(XmlRow row) {
    EP_TextureInfo texture;
    texture.type = row("type");
    texture.fileName = std::string(row("fn"));
    if (texture.type == EP_TextureInfo::Numbered) texture.count = row("count");
    if (texture.type == EP_TextureInfo::Stretched) texture.size = {row("w"), row("h")};
    return texture;
}

// Only the order of the attributes tells them apart: start, kind, parameters.
static EP_Settings readStep(XmlRow row) {
    constexpr size_t MostParameters = 20;
    const std::vector<XmlValue> values = row.values();
    EP_Settings step;
    if (values.size() < 2) return step;
    step.startTime = values[0];
    step.kind = values[1];
    // A row with five attributes gives the start, the kind and three parameters. Those beyond the
    // twentieth parameter are dropped.
    for (size_t i = 2; i < values.size() && i < 2 + MostParameters; ++i) step.params.push_back(values[i]);
    return step;
}

void EffectPlayer2::_readFile(int id) {
    const auto listed = m_files.find(id);
    // An id that isn't in the list gets its file name by calculation: 2005 leads to 5.xml.
    const std::string file =
        "xml/effect/" + (listed != m_files.end() ? listed->second : engine::format("%d.xml", id - 2000));
    const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData(file);
    for (XmlRow row : read(document, file).begin()) {
        EP_SettingsList effect;
        for (XmlRow texture : row.child("Textures")) effect.textures.push_back(readTexture(texture));
        for (XmlRow step : row.child("effects")) effect.steps.push_back(readStep(step));
        m_cache.insert_or_assign({id, row("Id")}, std::move(effect));
    }
    m_cache.try_emplace({id, -1});  // so that the file is read once
}

const EP_SettingsList* EffectPlayer2::GetSettingsList(int file, int effect) {
    if (!m_cache.contains({file, -1})) _readFile(file);
    const auto found = m_cache.find({file, effect});
    // The entry -1 only marks the file as read and is not handed out as an effect.
    return found == m_cache.end() || effect == -1 ? nullptr : &found->second;
}

engine::Texture* EP_TextureInfo::texture(int index) const {
    if (type != Numbered) return engine::TextureCache::instance()->load(fileName);
    // Numbered pictures run from 0 to count - 1. The other types have a single picture and ignore
    // the index.
    if (index < 0 || index >= count) return nullptr;
    return engine::TextureCache::instance()->load(FormatText(fileName, {index}));
}

// ---- playing

EffectPlayer2::EP_EffectData* EffectPlayer2::_find(const Node* node) const {
    // Stopped entries have a null node, and without the first test a search for null would find
    // them.
    const auto playsOn = [&](const auto& effect) { return node && effect->node.get() == node; };
    const auto found = std::find_if(m_effects.begin(), m_effects.end(), playsOn);
    return found == m_effects.end() ? nullptr : found->get();
}

bool EffectPlayer2::IsPlaying(const Node* node) const { return _find(node); }

static bool isOver(const auto& effect) {
    // Both tests are needed: in a pause between two steps nothing runs, though the effect isn't
    // over.
    return effect.running.empty() && effect.startedSteps == effect.settings->steps.size();
}

// Starts the steps that are due. A late step catches up at once.
void EffectPlayer2::_start(EP_EffectData& effect) {
    constexpr float Late = 0.001f;
    const std::vector<EP_Settings>& steps = effect.settings->steps;
    // Relies on steps sorted by start time, since a step that isn't due yet holds back those after
    // it.
    while (effect.startedSteps < steps.size() && steps[effect.startedSteps].startTime <= effect.elapsed) {
        const EP_Settings& step = steps[effect.startedSteps++];
        RunningStep running = StartEffectStep(effect.node, step);
        // A step without a running function has done its work at once. The node is tested again
        // because the step may have made it go away.
        if (!running || !effect.node) continue;
        const float late = effect.elapsed - step.startTime;
        // A step due at 0.10 that is started at 0.13 runs for 0.03 right away. It is kept only if
        // it returns false, which means that it has more to do.
        if (late <= Late || !running(late, effect.node)) effect.running.push_back(std::move(running));
    }
}

void EffectPlayer2::_advance(EP_EffectData& effect, float dt) {
    effect.elapsed += dt;
    // Running steps move on before new ones start, so a new step doesn't get this frame's time on
    // top of its catching up.
    std::erase_if(effect.running, [&](RunningStep& step) { return !effect.node || step(dt, effect.node); });
    if (effect.node) _start(effect);
}

Node* EffectPlayer2::Play(Node* node, int file, int effect, Ended ended, bool guarded) {
    const EP_SettingsList* settings = GetSettingsList(file, effect);
    // The node comes back even if nothing was started, so callers must ask IsPlaying to learn
    // whether the effect runs.
    if (!node || !settings || _find(node)) return node;
    auto playing = std::make_unique<EP_EffectData>(node, settings, ended);
    playing->running.reserve(settings->steps.size());
    _start(*playing);
    // Such an effect is not registered, and its listener isn't called.
    if (isOver(*playing)) return node;
    m_effects.push_back(std::move(playing));
    // The guard is a child of the node, so it leaves the scene with the node and pauses the effect
    // then.
    if (guarded) node->addChild(EffectKqNode::create());
    return node;
}

// A rectangle in the colour of the picture's middle.
static Node* stretched(const EP_TextureInfo& info) {
    engine::Texture* texture = info.texture(0);
    auto* slice = engine::NineSlice::create();
    if (!texture) return slice;
    const engine::Size size = texture->getContentSize();
    // Cuts out a single pixel, which is (31, 15) for a picture of 64 by 32, and stretches it to
    // the size from the file.
    slice->initWithFrame(
        engine::SpriteFrame::create(texture, engine::Rect(size.width / 2 - 1, size.height / 2 - 1, 1, 1)));
    slice->setContentSize(info.size);
    return slice;
}

static Node* picture(const EP_TextureInfo& info) {
    engine::Texture* texture = info.texture(0);
    return texture ? Sprite::create(texture) : Sprite::create();
}

static Node* nodeFor(const EP_SettingsList& settings) {
    const std::vector<EP_TextureInfo>& textures = settings.textures;
    if (textures.size() == 1)
        return textures[0].type == EP_TextureInfo::Stretched ? stretched(textures[0]) : picture(textures[0]);
    // An effect without textures gets an empty node, so that its steps have something to work on.
    Node* node = Node::create();
    for (size_t i = 0; i < textures.size(); ++i) node->addChild(picture(textures[0]));
    return node;
}

Node* EffectPlayer2::Play(int file, int effect, Ended ended, bool guarded) {
    const EP_SettingsList* settings = GetSettingsList(file, effect);
    return settings ? Play(nodeFor(*settings), file, effect, ended, guarded) : nullptr;
}

void EffectPlayer2::Stop(Node* node) {
    // Erasing here would shift the entries under _OnFrame, as a step or a listener may call this
    // in the middle of its loops. With the node gone, the listener isn't told.
    if (EP_EffectData* effect = _find(node)) effect->node = {};  // _OnFrame removes the entry
}

void EffectPlayer2::Pause(Node* node) {
    if (EP_EffectData* effect = _find(node)) effect->paused = true;
}

void EffectPlayer2::Resume(Node* node) {
    if (EP_EffectData* effect = _find(node)) effect->paused = false;
}

// Halts the frame calls and leaves the paused marks alone, so effects paused one by one stay
// paused after ResumeAll.
void EffectPlayer2::PauseAll() { engine::Director::instance()->scheduler().pause(this); }
void EffectPlayer2::ResumeAll() { engine::Director::instance()->scheduler().resume(this); }

void EffectPlayer2::RefreshRandomXY() { m_random = {RandomSide(), RandomSide()}; }

void EffectPlayer2::_OnFrame(float dt) {
    // Goes by index and reads the size anew each time, because a step may play another effect and
    // so lengthen the list.
    for (size_t i = 0; i < m_effects.size(); ++i)
        if (!m_effects[i]->paused) _advance(*m_effects[i], dt * m_speed);
    for (size_t i = 0; i < m_effects.size();) {
        if (m_effects[i]->node && !isOver(*m_effects[i])) {
            ++i;
            continue;
        }
        const auto over = std::move(m_effects[i]);
        // The entry must be gone before the listener is called, or Play would still find it and
        // refuse the node. The next entry moves to this place, so i stays.
        m_effects.erase(m_effects.begin() + i);
        // Holds the node until the listener has returned, even if the listener removes it from the
        // scene.
        const engine::Ptr<Node> node = over->node.get();
        if (node && over->ended) over->ended(0, node);  // the listener may play the next effect on this node
    }
}

// ---- nodes that pause their effect outside the scene

EffectSprite* EffectSprite::create(const std::string& file) {
    engine::Texture* texture = engine::TextureCache::instance()->load(file);
    return texture ? create(file, {{}, texture->getContentSize()}) : nullptr;
}

EffectSprite* EffectSprite::create(const std::string& file, engine::Rect rect) {
    engine::Texture* texture = engine::TextureCache::instance()->load(file);
    if (!texture) return nullptr;
    auto* sprite = engine::autorelease(new EffectSprite);
    sprite->setTexture(texture);
    sprite->setTextureRect(rect);
    return sprite;
}

EffectSpriteBatchNode* EffectSpriteBatchNode::create(const std::string& file, int) {
    engine::Texture* texture = engine::TextureCache::instance()->load(file);
    if (!texture) return nullptr;
    auto* batch = engine::autorelease(new EffectSpriteBatchNode);
    batch->setTexture(texture);
    return batch;
}

EffectKqNode* EffectKqNode::create() {
    auto* guard = engine::autorelease(new EffectKqNode);
    guard->setVisible(false);
    return guard;
}

void EffectKqNode::onExit() {
    Node::onExit();
    // The effect is registered for the parent and not for this guard. A parent with a single
    // reference left isn't paused.
    if (getParent() && getParent()->references() > 1) EffectPlayer2::GetInstance()->Pause(getParent());
}
