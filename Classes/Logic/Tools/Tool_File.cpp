/*
 * Keeps small texts for the signed-in account and does a few jobs on the writable folder. Saving
 * and loading build the same path from myUserId(), so a text saved under one account isn't found
 * under another. CreateFolder puts the writable folder in front of its name, while DelFile and
 * Tool_RemoveDir use the path as given.
 */
#include "Classes/Logic/Tools/Tool_File.h"

#include <sys/stat.h>

#include <filesystem>

#include "Classes/Net/Message.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Format.h"
#include "engine/Targets.h"

static std::string userFile(const std::string& name) {
    return GetWritablePath() + engine::format("%llu_%s.tp", static_cast<unsigned long long>(myUserId()), name.c_str());
}

const std::string& GetWritablePath() { return engine::Files::instance()->getWritablePath(); }

void CreateFolder(const std::string& name) { mkdir((GetWritablePath() + name).c_str(), 0755); }

void DelFile(const std::string& path) {
    if (engine::Files::instance()->exists(path)) remove(path.c_str());
}

bool Tool_RemoveDir(const std::string& path) {
    // remove_all counts what it deleted, so a missing path gives 0 and false. On failure it
    // returns the largest value of its type, which is why error is tested too.
    std::error_code error;
    return std::filesystem::remove_all(path, error) > 0 && !error;
}

void SaveLocalData(const std::string& name, const std::string& text) {
    engine::Files::instance()->write(userFile(name), text);
}

std::string LoadLocalData(const std::string& name) {
    return engine::Files::instance()->read(userFile(name)).value_or("");
}

void Screenshot() {
    constexpr float Scale = 0.8f;
    engine::Scene* scene = engine::Director::instance()->getRunningScene();
    if (!scene) return;
    const engine::Size size = scene->getContentSize() * Scale;
    auto* picture = engine::RenderTexture::create(int(size.width), int(size.height));
    const engine::Point anchor = scene->getAnchor();
    scene->setAnchor({});
    scene->setScale(Scale);
    picture->beginWithClear(0, 0, 0, 1);
    picture->draw(scene);
    // Must come before end(): readPicture is given no texture, so it depends on the one being
    // drawn into.
    engine::Director::instance()->renderer().readPicture().write(GetWritablePath() + "screenshot.jpg");
    picture->end();
    scene->setScale(1);
    scene->setAnchor(anchor);
}
