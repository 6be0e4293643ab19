// Tournaments for the tests of other features: the one place that knows how one comes to run.
#pragma once

void RunTournament(const std::string& target);  // what counts in it: "NORMAL_E"; by the first row of its table, if any
void OpenTournament(int eventId);               // a period of this row of the table event, with the rows that it names
void EndTournament();
void RunEliteTournament();  // by the first row of its table
