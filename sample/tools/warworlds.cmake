# The two worlds that alliances and nations fight for, and the cities on them.
set(MAKER ${CMAKE_CURRENT_SOURCE_DIR}/tools/warworlds.py)
add_content("kq_data/HugeWorld.xml;kq_data/City.xml;kq_data/City2.xml;kq_data/HugeWorld2.data;kq_data/HugeWorld2.xml;kq_data/HugeWorld2Rewards.xml"
    COMMAND ${PYTHON} ${MAKER} ${CONTENT}/kq_data ${CMAKE_CURRENT_SOURCE_DIR}/content/kq_data/HugeWorldRewards.xml
    DEPENDS ${MAKER} ${CMAKE_CURRENT_SOURCE_DIR}/content/kq_data/HugeWorldRewards.xml COMMENT "Making the worlds of the wars")
