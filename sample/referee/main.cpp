// Fights battles for the stand-in server, with the game's own code and without a display: a line of JSON in, a line
// out.
#include <unistd.h>

#include <filesystem>
#include <iostream>

#include "Folders.h"
#include "engine/Files.h"
#include "sample/referee/Battles.h"

int main() {
    const std::string folder = (std::filesystem::temp_directory_path() / "referee").string();
    std::filesystem::create_directories(folder);
    engine::Files::instance()->setPackage(BUILD_DIR "/content");
    engine::Files::instance()->setWritable(folder);
    Json::StreamWriterBuilder writer;
    writer["indentation"] = "";
    for (std::string line; std::getline(std::cin, line);) {
        Json::Value question;
        std::istringstream(line) >> question;
        std::cout << Json::writeString(writer, referee::duel(question)) << std::endl;
    }
}
