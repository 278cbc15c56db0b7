# Each feature's texts stand in a file of their own, ../texts/FEATURE.txt; the game reads one file a language.
file(GLOB TEXTS CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/texts/*.txt)
set(MAKER ${CMAKE_CURRENT_SOURCE_DIR}/tools/texts.py)
set(TABLES ${CMAKE_CURRENT_SOURCE_DIR}/content/kq_data)
file(GLOB SKILLS CONFIGURE_DEPENDS ${TABLES}/Skill*.xml ${TABLES}/Buffer*.xml)
add_content("lan/Text_EN.xml;lan/Text_ARB.xml" COMMAND ${PYTHON} ${MAKER} ${CONTENT}/lan ${TABLES} ${TEXTS}
    DEPENDS ${TEXTS} ${SKILLS} ${MAKER} ${CMAKE_CURRENT_SOURCE_DIR}/tools/facts.py)
