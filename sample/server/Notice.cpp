#include "sample/server/Notice.h"

#include "sample/server/Table.h"

// The game's own texts
static const char* textIn(int language, int id) {
    const sample::Row row = sample::findRow(sample::table("../font/lang"), language);
    const std::string file = row ? row->Attribute("file") : "lan/Text_EN.xml";
    const sample::Row texts = sample::table("../" + file.substr(0, file.rfind('.')));
    for (sample::Row group = texts->FirstChildElement(); group; group = group->NextSiblingElement())
        if (const sample::Row text = sample::findRow(group, id)) return text->Attribute("Txt");
    return "";
}

sample::Message sample::notice(Client& client, E_Notice text) {
    return Message(600, 516).text(4, 511, textIn(client.player()["language"].asInt(), text));
}
