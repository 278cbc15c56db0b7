"""What a skill does, in numbers. Its text tells a story; whoever chooses between two skills wants to know more. So the
text 9035012 is 903501 with the facts of the skill's row of level 2."""
from xmlfile import read

WORDS = {
    "EN": {
        "foe": "One foe", "foes": "Up to {} foes", "friends": "Up to {} friends",
        "damage": "damage {}", "healing": "healing {}", "of attack": "{}% of the attack", "over": " over {} s",
        "4": "can't act", "7": "speed {:+}%", "12": "attack speed {:+}%", "59": "a shield of {}% of the health",
        "10": "{}% of the blows thrown back", "for": " for {} s", "and": ", ",
        "steals": "{}% of it heals the hero", "frees": "freed from what slows or stuns",
        "pulls": "drawn near", "calls": "a weaker double of the hero for {} s",
    },
    "ARB": {
        "foe": "عدو واحد", "foes": "حتى {} من الأعداء", "friends": "حتى {} من الأصدقاء",
        "damage": "ضرر {}", "healing": "شفاء {}", "of attack": "{}% من الهجوم", "over": " خلال {} ث",
        "4": "بلا حراك", "7": "السرعة {:+}%", "12": "سرعة الهجوم {:+}%", "59": "درع بقدر {}% من الصحة",
        "10": "ردّ {}% من الضربات", "for": " لمدة {} ث", "and": "، ",
        "steals": "{}% منه شفاء للبطل", "frees": "زوال كل بطء وذهول", "pulls": "جذب إلى البطل",
        "calls": "شبيه أضعف للبطل لمدة {} ث",
    },
}


def seconds(milliseconds):
    return f"{int(milliseconds) / 1000:g}"


def change(kind, value):
    """What slows divides the speed: -30 makes it 100/130 of what it was."""
    return round(100 * value / (100 - value)) if kind in ("7", "12") and value < 0 else value


def fact(skill, buffers, summons, words):
    """One sentence: whom it reaches, and what happens to them."""
    most, power = int(skill.get("Cast_MaxEffectNum", 1)), int(skill.get("Enhance", 0))
    if skill.get("Cast_Type") == "2":  # at one foe: the others are those around him
        most = 1 + most if skill.get("Cast_Range") else 1
    whom = "friends" if skill.get("Target_Type") == "1" else "foes" if most > 1 else "foe"
    effects = []
    if power:
        lasts, beat = int(skill.get("MagicLastTime", 0)), int(skill.get("MagicHeartbeatTime", 0))
        times = 1 + lasts // beat if beat else 1
        isFixed = skill.get("FormulaID") == "0"
        amount = abs(int(skill.get("DamageValue")) if isFixed else power) * times
        effects.append(words["damage" if power > 0 else "healing"].format(
            amount if isFixed else words["of attack"].format(amount)))
        if times > 1:
            effects[-1] += words["over"].format(seconds(lasts))
    buffer = buffers.get(skill.get("Buffer"))
    if buffer is not None:
        kinds, values = buffer.get("BufferType").split(","), buffer.get("BufferValue").split(",")
        effects += [words[kind].format(change(kind, int(value))) for kind, value in zip(kinds, values)]
        effects[-1] += words["for"].format(seconds(buffer.get("LastTime")))
    if skill.get("Suck"):
        effects.append(words["steals"].format(skill.get("Suck")))
    if skill.get("DispelEffect"):
        effects.append(words["frees"])
    if skill.get("Transfer"):
        effects.append(words["pulls"])
    if skill.get("Summons"):
        effects.append(words["calls"].format(seconds(summons[skill.get("Summons")].get("LastTime"))))
    return f"{words[whom].format(most)}: {words['and'].join(effects)}."


def texts_of(tables, stories):
    """{id: {language: text}} for the skills in a folder of tables whose texts end with their level"""
    rows = {kind: [row for file in sorted(tables.glob(f"{kind}*.xml")) for row in read(file).getroot()]
            for kind in ("Skill", "Buffer", "Summon")}
    buffers, summons = ({row.get("ID"): row for row in rows[kind]} for kind in ("Buffer", "Summon"))
    skills = {row.get("Id"): row.attrib for row in rows["Skill"]}
    texts = {}
    for row in rows["Skill"]:
        skill = skills.get(row.get("Like"), {}) | row.attrib
        story = stories.get(skill.get("TextId", "")[:-1])
        if story and skill.get("TextId").endswith(skill.get("Lvl")):
            texts[skill.get("TextId")] = {language: f"{story.get(language, story['EN'])}\n{fact(skill, buffers, summons, words)}"
                                          for language, words in WORDS.items()}
    return texts
