// The base of timed events that rank their players on the server.
#pragma once
#include "game/activities/VBaseEventLogic.h"

template <class Data, class RankList> class VBaseTourLogic : public VBaseEventLogic<Data> {
public:
    virtual void RequestRankList(Callback<bool, Shared<RankList>> callback, const std::string& rankSubId) = 0;
    virtual void SendUserRank(Callback<bool> callback) = 0;
};
