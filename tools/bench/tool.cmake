# Prints how long things take, best built optimised: cmake --build build/play --target bench && build/play/bench
add_executable(bench EXCLUDE_FROM_ALL ${CMAKE_CURRENT_LIST_DIR}/Main.cpp)
target_link_libraries(bench PRIVATE engine game server playing options)
add_dependencies(bench assets)
target_compile_definitions(bench PRIVATE BENCH_SCENARIO="${CMAKE_CURRENT_LIST_DIR}/figures.txt")
