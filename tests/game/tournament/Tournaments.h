// Tournaments for the tests of other features: the one place that knows how one comes to run.
#pragma once

void RunTournament(const std::string& target);  // what counts in it: "NORMAL_E"; by the first row of its table, if any
void RunEliteTournament();                      // by the first row of its table
