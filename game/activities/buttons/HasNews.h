// A button of the home screen behind which something begins from time to time. Its VNewsDot tells that.
#pragma once

class HasNews {
public:
    virtual ~HasNews() = default;
    virtual std::string News() const = 0;  // names what runs now, as its period; empty: nothing, or it is not known yet

protected:
    static std::string PeriodOf(const std::string& activityTag);
};
