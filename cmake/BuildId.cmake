# Writes the first twelve digits of the commit to OUTPUT, and leaves the file alone while they stay the same.
execute_process(COMMAND git rev-parse HEAD OUTPUT_VARIABLE commit ERROR_QUIET)
string(SUBSTRING "${commit}000000000000" 0 12 id)
file(CONFIGURE OUTPUT "${OUTPUT}" CONTENT "#define CHALKLINE_BUILD_ID \"${id}\"\n")
