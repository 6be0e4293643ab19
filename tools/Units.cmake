# The files of a folder share their headers, and most of a file's time goes into those. So they are compiled together,
# and names that only one file sees must differ from those of its neighbours.
#
# A file's name decides its unit, so that a new one mostly changes no other unit. CMake's own unity builds write full
# paths, which would keep worktrees from sharing their cache.
function(units_of top result)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${top}/*.cpp)
  list(FILTER sources EXCLUDE REGEX ^tests/mistakes/)
  if(FILES_PER_UNIT EQUAL 1)
    set(${result} ${sources} PARENT_SCOPE)
    return()
  endif()

  foreach(source ${sources})
    cmake_path(GET source PARENT_PATH folder)
    list(APPEND files_in_${folder} ${source})
  endforeach()
  set(units)
  foreach(source ${sources})
    cmake_path(GET source PARENT_PATH folder)
    list(LENGTH files_in_${folder} files)
    string(MD5 sum ${source})
    string(SUBSTRING ${sum} 0 4 sum)
    math(EXPR number "0x${sum} % ((${files} - 1) / ${FILES_PER_UNIT} + 1)")
    set(unit ${CMAKE_BINARY_DIR}/units/${folder}/unit${number}.cpp)
    list(APPEND units ${unit})
    string(APPEND text_of_${unit} "#include \"${source}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES units)
  foreach(unit ${units})
    file(CONFIGURE OUTPUT ${unit} CONTENT "${text_of_${unit}}" @ONLY)
  endforeach()
  set(${result} ${units} PARENT_SCOPE)
endfunction()
