# Generates the lists of all record classes from the file names in DTO/, so that no list must be edited by hand:
# DTO/FOLDER.h includes all records of a folder, and DTO/records.h includes all records. The tables of their fields are
# split into 8 source files, which are compiled in parallel.
file(GLOB records RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS DTO/*/DTO*.h)
set(piece 0)
foreach(record ${records})
    cmake_path(GET record PARENT_PATH folder)
    cmake_path(GET record STEM class)
    list(APPEND folders ${folder})
    string(APPEND includes_${folder} "#include \"${record}\"\n")
    string(APPEND classes " X(${class})")
    string(APPEND tables_${piece} "DEFINE_RECORD(${class})\n")
    math(EXPR piece "(${piece} + 1) % 8")
endforeach()

list(REMOVE_DUPLICATES folders)
foreach(folder ${folders})
    file(CONFIGURE OUTPUT ${folder}.h CONTENT "#pragma once\n\n${includes_${folder}}")
    string(APPEND all "#include \"${folder}.h\"\n")
endforeach()
file(CONFIGURE OUTPUT DTO/records.h CONTENT "#pragma once\n\n${all}\n#define RECORD_CLASSES(X)${classes}\n")

foreach(piece RANGE 7)
    file(CONFIGURE OUTPUT DTO/tables${piece}.cpp
         CONTENT "#include \"DTO/records.h\"\n\nnamespace pagemoor {\n${tables_${piece}}}\n")
    target_sources(dto PRIVATE ${CMAKE_BINARY_DIR}/DTO/tables${piece}.cpp)
endforeach()
