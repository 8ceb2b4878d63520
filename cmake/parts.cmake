# The programs and libraries of the project. Sources are globbed: adding a class edits no build file.

function(sources result)
    set(found)
    foreach(folder ${ARGN})
        file(GLOB_RECURSE files CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.cpp)
        list(APPEND found ${files})
    endforeach()
    set(${result} ${found} PARENT_SCOPE)
endfunction()

# Writes the checksum by which ccache recognises a target's precompiled header.
function(name_precompiled_header target)
    set(sums)
    foreach(header ${ARGN})
        file(SHA256 ${CMAKE_SOURCE_DIR}/${header} sum)
        string(APPEND sums "${sum} ")
    endforeach()
    file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.gch.sum
        "${sums}${CMAKE_CXX_COMPILER_VERSION} ${CMAKE_BUILD_TYPE} ${SANITIZE} ${FUZZ}")
endfunction()

# Most targets share this precompiled header, so it is compiled without the flags of any library.
if(NOT EXISTS ${CMAKE_BINARY_DIR}/pch.cpp)
    file(WRITE ${CMAKE_BINARY_DIR}/pch.cpp "")
endif()
add_library(pch OBJECT ${CMAKE_BINARY_DIR}/pch.cpp)
target_precompile_headers(pch PRIVATE src/pch.h)
name_precompiled_header(pch src/pch.h)

# The engine: knows nothing of the game.
sources(engine_sources src/engine)
add_library(engine STATIC ${engine_sources})
target_include_directories(engine PUBLIC src)
target_precompile_headers(engine REUSE_FROM pch)
target_include_directories(engine SYSTEM PRIVATE ${JXR_INCLUDE_DIRS})
target_link_libraries(engine PRIVATE PkgConfig::ENGINE_LIBS ${JXR_LIBRARIES} ${UNIBREAK} ${BOOST_JSON} Threads::Threads)

# The game.
sources(game_sources src/game)
add_library(game STATIC ${game_sources})
target_precompile_headers(game REUSE_FROM pch)
target_link_libraries(game PUBLIC engine)
set_source_files_properties(src/game/services/core/Mobile.cpp PROPERTIES COMPILE_DEFINITIONS PROGRAM_VERSION="${PROJECT_VERSION}")

# The client, and a program for each folder of tools/ that has a main.cpp.
add_executable(dovrin src/main.cpp)
target_link_libraries(dovrin PRIVATE game)
file(GLOB tool_mains CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/*/main.cpp)
foreach(main ${tool_mains})
    cmake_path(GET main PARENT_PATH folder)
    cmake_path(GET folder FILENAME name)
    file(GLOB tool_sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    add_executable(${name} ${tool_sources})
    target_link_libraries(${name} PRIVATE game)
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR})
endforeach()

# Tests: each program runs in shards side by side.
find_package(GTest REQUIRED)
enable_testing()
file(RELATIVE_PATH package_folder ${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR}/package)
function(test_program name folder)
    sources(test_sources ${folder})
    add_executable(${name} ${test_sources} ${CMAKE_SOURCE_DIR}/tests/support/testProgram.cpp)
    if(name STREQUAL game_tests)
        target_precompile_headers(${name} PRIVATE tests/support/pch.h)
        name_precompiled_header(${name} src/pch.h tests/support/pch.h)
    else()
        target_precompile_headers(${name} REUSE_FROM pch)
    endif()
    target_include_directories(${name} PRIVATE tests)
    # Relative paths, as tests run at the top of the sources: absolute ones would keep checkouts from sharing the compiler cache.
    target_compile_definitions(${name} PRIVATE TEST_DATA="tests/data" WORLD="world" REPLIES="world/replies"
        PACKAGE="${package_folder}")
    # Newer GCC warns for no reason where a function finds something by a temporary text and returns a reference to it.
    target_compile_options(${name} PRIVATE $<$<CXX_COMPILER_ID:GNU>:-Wno-dangling-reference>)
    target_link_libraries(${name} PRIVATE ${ARGN} GTest::gtest_main)
    foreach(shard RANGE 0 7)
        add_test(NAME ${name}.${shard} COMMAND ${name} --gtest_brief=1)
        set_tests_properties(${name}.${shard} PROPERTIES TIMEOUT 1800 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
            ENVIRONMENT "GTEST_TOTAL_SHARDS=8;GTEST_SHARD_INDEX=${shard};SDL_VIDEODRIVER=offscreen;SDL_AUDIODRIVER=dummy;no_proxy=*")
    endforeach()
endfunction()
add_test(NAME includes COMMAND ${CMAKE_SOURCE_DIR}/tools/check-includes)
test_program(engine_tests tests/engine engine)
test_program(game_tests tests/game game worldserver_parts) # some log in to the world
target_sources(game_tests PRIVATE tests/support/InGame.cpp)
add_dependencies(game_tests package) # screens are drawn with the real pictures
test_program(tool_tests tests/tools game)
target_sources(tool_tests PRIVATE tools/drive/Script.cpp)
target_include_directories(tool_tests PRIVATE tools)

# Benchmarks: one program a file.
find_package(benchmark QUIET)
find_package(SFML 2.5 COMPONENTS graphics QUIET) # only to compare with
if(benchmark_FOUND)
    sources(bench_sources bench)
    list(FILTER bench_sources EXCLUDE REGEX "/Game.cpp$")
    add_library(bench_game STATIC EXCLUDE_FROM_ALL bench/Game.cpp tests/engine/Gallery.cpp)
    target_include_directories(bench_game PRIVATE tests)
    target_link_libraries(bench_game PUBLIC game PRIVATE worldserver_parts)
    if(SANITIZE) # there the benchmarks only have to compile
        add_dependencies(bench_game package)
        target_compile_definitions(bench_game PRIVATE PACKAGE="${package_folder}")
    else()
        add_custom_target(large_package COMMAND ${CMAKE_SOURCE_DIR}/bench/large-world $<TARGET_FILE:package_builder> ${CMAKE_BINARY_DIR}/large)
        add_dependencies(bench_game large_package)
        target_compile_definitions(bench_game PRIVATE PACKAGE="${CMAKE_BINARY_DIR}/large/package")
    endif()
    foreach(file ${bench_sources})
        get_filename_component(name ${file} NAME_WE)
        add_executable(bench_${name} EXCLUDE_FROM_ALL ${file})
        target_include_directories(bench_${name} PRIVATE tests)
        target_link_libraries(bench_${name} PRIVATE bench_game benchmark::benchmark)
        if(SFML_FOUND)
            target_link_libraries(bench_${name} PRIVATE sfml-graphics)
            target_compile_definitions(bench_${name} PRIVATE WITH_SFML)
        endif()
        list(APPEND benches bench_${name})
    endforeach()
    add_custom_target(benches DEPENDS ${benches})
endif()

# Fuzz targets: one program a file. Other builds only see whether they compile.
sources(fuzz_sources tests/fuzz)
add_library(fuzz_objects OBJECT EXCLUDE_FROM_ALL ${fuzz_sources})
target_link_libraries(fuzz_objects PRIVATE game)
if(FUZZ)
    add_custom_target(fuzz)
    foreach(file ${fuzz_sources})
        get_filename_component(name ${file} NAME_WE)
        add_executable(fuzz_${name} ${file})
        file(STRINGS ${file} game_headers REGEX "^#include \"game/")
        if(game_headers)
            target_link_libraries(fuzz_${name} PRIVATE game)
        else() # the engine alone builds much sooner
            target_link_libraries(fuzz_${name} PRIVATE engine)
        endif()
        target_link_options(fuzz_${name} PRIVATE -fsanitize=fuzzer)
        add_dependencies(fuzz fuzz_${name})
    endforeach()
endif()

# Build tools and stand-in servers of the sample world.
add_subdirectory(world)
add_subdirectory(world/server)
