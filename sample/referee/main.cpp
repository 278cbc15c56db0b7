// Fights battles for the stand-in server, with the game's own code and without a display: a line of JSON in, a line
// out.
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <iostream>

#include "Classes/DBC/StaticDB.h"
#include "Folders.h"
#include "engine/Files.h"
#include "sample/referee/Battles.h"
#include "sample/referee/Order.h"

// What needs an answer
static Json::Value answer(const Json::Value& line) {
    using namespace referee;
    if (line.isMember("state")) return duel(line);
    if (line.isMember("finish")) return result();
    if (line.isMember("assault")) return assault();
    if (line.isMember("frame")) return advance(line["frame"].asInt());
    if (line.isMember("against")) choose(line["team"], line["against"].asInt());
    if (line.isMember("dungeonMap")) layOut(line["dungeonMap"].asInt());
    if (line.isMember("defends")) defend(line["defends"]);
    if (line.isMember("hear")) hear(bytesOf(line["hear"].asString()), line["user"].asInt64());
    if (line.isMember("army")) takeAlong(line["army"]);
    if (line.isMember("batch")) replay(bytesOf(line["batch"].asString()));
    if (line.isMember("storm")) storm();
    if (line.isMember("run")) run();
    if (line.isMember("towerEnds")) return endTower(line["towerEnds"].asBool());
    if (line.isMember("tower")) beginTower(line);
    if (line.isMember("towerBatch")) replayTower(bytesOf(line["towerBatch"].asString()));
    if (line.isMember("towerSpell")) buySpells(line["towerSpell"].asInt(), line["count"].asInt());
    return {};
}

static void serve() {
    Json::StreamWriterBuilder writer;
    writer["indentation"] = "";
    for (std::string line; std::getline(std::cin, line);) {
        Json::Value question;
        std::istringstream(line) >> question;
        if (const Json::Value told = answer(question); !told.isNull())
            std::cout << Json::writeString(writer, told) << std::endl;
    }
}

int main() {
    // Nobody else may write there: tables in it would count before the content's own.
    std::string folder = (std::filesystem::temp_directory_path() / "referee.XXXXXX").string();
    if (!mkdtemp(folder.data())) return 1;
    engine::Files::instance()->setPackage(BUILD_DIR "/content");
    engine::Files::instance()->setWritable(folder);
    StaticDB::Init();
    for (int step = 0; !StaticDB::InitData(step);) {
    }
    signal(SIGCHLD, SIG_IGN);  // nobody waits for them
    while (const auto order = referee::receive(STDIN_FILENO)) {
        if (fork() == 0) {
            setpgid(0, order->group);
            dup2(order->line, STDIN_FILENO);
            dup2(order->line, STDOUT_FILENO);
            dup2(order->errors, STDERR_FILENO);
            close(order->line);
            close(order->errors);
            serve();
            _exit(0);  // to clear up takes longer than most fights
        }
        close(order->line);
        close(order->errors);
    }
    signal(SIGCHLD, SIG_DFL);  // the leak check waits for its own
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
}
