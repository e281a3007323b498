/*
 * Computes the career forecast and prints it as a table; it reads no options and returns 0.
 */
#include <iostream>

#include "app/Commands.h"
#include "devtools/CareerForecast.h"

namespace {

int PrintCareer(const CommandLine&) {
    std::cout << CareerForecast::Make().ToTable();
    return 0;
}

const Command careerCommand{"--career", "prints the career as a table: what each level takes, unlocks and offers",
                            PrintCareer};

}  // namespace
