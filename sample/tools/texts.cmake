# Each feature's texts stand in a file of their own, ../texts/FEATURE.txt; the game reads one file a language.
file(GLOB TEXTS CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/texts/*.txt)
set(MAKER ${CMAKE_CURRENT_SOURCE_DIR}/tools/texts.py)
add_content("lan/Text_EN.xml;lan/Text_ARB.xml" COMMAND ${PYTHON} ${MAKER} ${CONTENT}/lan ${TEXTS} DEPENDS ${TEXTS} ${MAKER})
