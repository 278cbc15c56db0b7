/*
 * Builds the configuration that clients fetch from /server_config and serves files from the
 * operators' folder and the build folder. configure writes the server's own entries first and then
 * appends those of published.xml, so that textOf, which reads the last entry of a name, prefers
 * the operators'. sample::published keeps the text that holds for each path between calls and
 * reads the file anew each time. The pages for files go through fileAt, which returns an empty
 * text for what it doesn't find.
 */
#include "sample/server/Published.h"

#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>

#include "Classes/Logic/Game/ServerConfig.h"
#include "Folders.h"
#include "sample/server/Table.h"
#include "xml/XmlFault.h"

using tinyxml2::XMLDocument;
using tinyxml2::XMLElement;

// The slash at the end is kept: "/srv/state.json" gives "/srv/". A path without a slash gives "",
// the working folder.
static std::string folderOf(const sample::Server& server) {
    return server.file().substr(0, server.file().rfind('/') + 1);
}

// A file that can't be opened is read as "".
static std::string read(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

std::string sample::published(const Server& server) {
    // written is the last text that was read whole, good or not; valid is the one that holds.
    // Until a first good text comes, valid closes the game.
    struct Notices {
        std::optional<std::string> written;
        std::string valid =
            "<Config><Update><isMaintain>1</isMaintain>"
            "<Message>The Vale is closed for a moment. Please come back soon!</Message></Update></Config>";
    };
    static std::map<std::string, Notices> files;
    const std::string path = folderOf(server) + "published.xml";
    const auto [file, isFirst] = files.try_emplace(path);
    Notices& notices = file->second;
    // Without a file nothing is announced and the game is open. The entry stays in the map, so a
    // faulty file that turns up later doesn't close the game.
    if (!std::filesystem::is_regular_file(path)) return (notices = {{}, ""}).valid;
    const std::string text = read(path);
    // The same text isn't parsed again, which is why its mistakes are printed only once.
    if (!isFirst && text == notices.written) return notices.valid;
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    if (read(path) != text) {  // it is still being written
        // The text is copied first, since erasing the entry destroys notices. Without its entry,
        // the path counts as new at the next call.
        const std::string held = notices.valid;
        if (isFirst) files.erase(file);
        return held;
    }
    notices.written = text;
    XMLDocument document;
    text.empty() ? document.LoadFile(path.c_str()) : document.Parse(text.c_str());  // loading tells why nothing came
    if (!document.Error()) {
        const XMLElement* root = document.RootElement();
        // These faults are only printed; a text that parses holds in spite of them.
        for (const std::string& fault : root ? FaultsOf(*root) : std::vector<std::string>())
            fprintf(stderr, "server: %s:%s\n", path.c_str(), fault.c_str());
        return notices.valid = text;
    }
    fprintf(stderr, "server: %s. Until this is mended, %s\n", XmlFault(path, document).c_str(),
            isFirst ? "the game is closed" : "all stays as it was before");
    return notices.valid;
}

static XMLElement& child(XMLDocument& document, tinyxml2::XMLNode& parent, const char* name) {
    if (XMLElement* known = parent.FirstChildElement(name)) return *known;
    return *parent.InsertEndChild(document.NewElement(name))->ToElement();
}

// Adds an entry even if the section has one of that name.
static void tell(XMLDocument& document, const char* section, const char* name, const std::string& text) {
    XMLElement& all = child(document, child(document, document, "Config"), section);
    all.InsertEndChild(document.NewElement(name))->ToElement()->SetText(text.c_str());
}

void sample::configure(Server& server, XMLDocument& configuration) {
    const std::string address = "http://127.0.0.1:" + std::to_string(server.port());
    for (const char* store : {"GameVideo", "CloudData"})
        for (const char* way : {"PushUrl", "PullUrl"})
            tell(configuration, "Client", (store + std::string(way)).c_str(), address + "/videos");
    for (const char* feature : {"PushFlag", "GemShowFlag", "IsSubscribeOpen"})
        tell(configuration, "Update", feature, "1");
    if (server.guides) tell(configuration, "Update", "RateShowFlag", "2");
    XMLElement& logins = child(configuration, *configuration.RootElement(), "LoginServer");
    XMLElement& login = child(configuration, logins, "Server");
    child(configuration, login, "Host").SetText("127.0.0.1");
    child(configuration, login, "Port").SetText(server.port());

    XMLDocument published;
    published.Parse(sample::published(server).c_str());
    // A tinyxml2 node belongs to the document that made it, so each entry is cloned into the
    // configuration.
    for (auto* section : published.RootElement())
        for (auto* entry : section)
            child(configuration, *configuration.RootElement(), section->Name())
                .InsertEndChild(entry->DeepClone(&configuration));
}

std::string sample::textOf(XMLDocument& configuration, const char* section, const char* name) {
    XMLElement* entry = configuration.RootElement()->FirstChildElement(section);
    // If the server set RateShowFlag to 2 and published.xml says 1, this finds the 1.
    entry = entry ? entry->LastChildElement(name) : nullptr;
    return entry && entry->GetText() ? entry->GetText() : "";
}

PAGE(configuration, "/server_config") {
    XMLDocument configuration;
    sample::configure(server, configuration);
    tinyxml2::XMLPrinter text;
    configuration.Print(&text);
    return text.CStr();
}

// ---- files: the operators' own, and packs of pictures that don't ship with the game

static std::string fileAt(const std::string& folder, const std::string& path) {
    // Any ".." is refused, so that a path can't climb out of its folder.
    const bool isInside = path.find("..") == std::string::npos;
    std::error_code unknown;  // whoever asks may name a file longer than any can be
    return isInside && std::filesystem::is_regular_file(folder + path, unknown) ? read(folder + path) : "";
}

// The folder ends with a slash already, so the one in front of the target is dropped.
PAGE(published, "/published/") { return fileAt(folderOf(server), target.substr(1)); }
PAGE(tables, "/Data/") { return fileAt(folderOf(server) + "published", target); }
PAGE(texts, "/Language/") { return fileAt(folderOf(server) + "published", target); }

// "/KQ/1.0.0/r2/lumen.zip"
static std::string packAt(const std::string& target) {
    // Here version is 3 and name is 9, which leaves "/r2/lumen.zip".
    const size_t version = target.find('/', 1), name = target.find('/', version + 1);
    return name == std::string::npos ? "" : fileAt(BUILD_DIR "/packs", target.substr(name));
}

PAGE(heroes, "/KQ/") { return packAt(target); }
PAGE(icons, "/Resources/") { return packAt(target); }

// The pictures of offers lie with the game's others.
PAGE(offers, "/offers/") { return fileAt(BUILD_DIR "/content/ui/res", target); }
