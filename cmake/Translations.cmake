# Each package keeps its texts in locale/<code>.po, a large one in several locale/<code>.<topic>.po.
# The programs use one domain, so the build merges them into one catalogue for each language.
find_program(ORV_MSGCAT msgcat REQUIRED)
find_program(ORV_MSGFMT msgfmt REQUIRED)

set(catalogues "")
foreach(code en_US de_DE)
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/*/locale/${code}*.po
       ${CMAKE_SOURCE_DIR}/packages/*/locale/${code}*.po
       ${CMAKE_SOURCE_DIR}/packages/*/*/locale/${code}*.po
       ${CMAKE_SOURCE_DIR}/plugins/*/locale/${code}*.po
       ${CMAKE_SOURCE_DIR}/plugins/*/*/locale/${code}*.po)
  set(merged ${CMAKE_BINARY_DIR}/${code}.po)
  set(folder ${ORV_INSTALLED_FOLDER}/Locale/${code}/LC_MESSAGES)
  add_custom_command(
    OUTPUT ${folder}/orv.mo
    COMMAND ${CMAKE_COMMAND} -E make_directory ${folder}
    COMMAND ${ORV_MSGCAT} --use-first --force-po -o ${merged} ${sources}
    COMMAND ${ORV_MSGFMT} --check-format -o ${folder}/orv.mo ${merged}
    DEPENDS ${sources}
    COMMENT "Merging the texts of ${code}")
  list(APPEND catalogues ${folder}/orv.mo)
endforeach()
add_custom_target(translations ALL DEPENDS ${catalogues})
