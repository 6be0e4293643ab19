#pragma once
#include "engine/core/NamedEnum.h"

// A purchase is new, taken up again after a start, or restored from the store.
NAMED_ENUM(VIAPSource, Purchase, Resume, Restore)
NAMED_ENUM(StorePurchaseFailure, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid,
           UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown)

// Where the membership was offered.
NAMED_ENUM(MembershipIntroScenario, FromInsufficientEnergy, FromShop, FromBooster, FromPopUp, FromPopUpShop)

// How one offer of a pack line ended.
NAMED_ENUM(PackageLineAction, Buy, Expire)

// REFRESH: it pauses after a purchase.
NAMED_ENUM(PiggyBankState, OPEN, REFRESH, CLOSE)
