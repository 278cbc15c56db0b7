# Packs of pictures that don't ship with the game: of each folder in ../packs/KIND that is drawn there one archive, and the
# lists by which clients fetch them.
set(PACKED ${DRAWN})
list(FILTER PACKED INCLUDE REGEX "^\\.\\./packs/")
set(ARCHIVES)
foreach(FILE ${PACKED})
    cmake_path(GET FILE PARENT_PATH FOLDER)
    list(APPEND ARCHIVES ${FOLDER}.zip)
endforeach()
list(REMOVE_DUPLICATES ARCHIVES)
set(MAKER ${CMAKE_CURRENT_SOURCE_DIR}/tools/packs.py)
list(TRANSFORM PACKED PREPEND ${CONTENT}/)
add_content("xml/RoleMD5.xml;xml/ResMD5.xml;${ARCHIVES}" COMMAND ${PYTHON} ${MAKER} ${CONTENT} ${ARCHIVES}
    DEPENDS ${PACKED} ${MAKER} COMMENT "Packing pictures")
