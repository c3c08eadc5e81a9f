/*
 * Plays with the sticker book in the house and follows stickers from being collected, over landing
 * in the book, to being viewed, with each step checked in the saved record. Further tests turn
 * pages, win a sticker by a film, read damaged records and count what still moves after closing.
 * The book is reached through its Instance, which replaceBook exchanges, so book() is asked anew
 * each time. All pages share six places, so what a place holds depends on the open page.
 */
#include "engine/ads/AdScreen.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "framework/configuration/AppConfig.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/albums/PetsCollectionUI.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "game/progression/albums/StickerPreview.h"
#include "game/progression/albums/StickerUI.h"
#include "game/progression/eggs/EggUI.h"
#include "services/ads_analytics/AdServices.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;
using State = StickerState;

class StickerBookTest : public PlayingTest {
 protected:
  StickerBookTest() { play("House"); }
  static StickerBookPopUp& book() { return *StickerBookPopUp::Instance; }
  // Callers use the result unchecked, so the name must be in the list, which replaceBook may have
  // shortened.
  static Ref<StickerParameterSO> sticker(const std::string& name) {
    for (auto& sticker : ItemManager::Instance->stickerList)
      if (sticker->name == "sticker " + name) return sticker;
    return {};
  }
  // The saved record of a sticker, its number and its state, or "not saved".
  static std::string state(const std::string& name) {
    // The bars on both sides make only whole records match: "1;1" is part of "201;1", but "|1;1|"
    // is not part of "|201;1|". As the record is built from the state in memory, a change that was
    // not saved gives "not saved".
    const auto record = std::to_string(sticker(name)->id) + ";" + std::to_string(static_cast<int>(sticker(name)->state));
    return ("|" + SavedData::GetString("StickerStateData") + "|").find("|" + record + "|") != std::string::npos ? record : "not saved";
  }
  SceneObject& place(int number) { return thing("Place " + std::to_string(number)); }
  void open() {
    book().SetStickerButtonFlag(1);
    book().TrySetActiveStickerBookButton(true);
    hand.tap(thing("Sticker book button"));
    run(1);
  }
  // Replaces the book by a new one, as if the house had been entered with so many stickers.
  void replaceBook(std::size_t stickers) {
    auto& list = ItemManager::Instance->stickerList;
    // The list can only shrink, so a large number such as 100 keeps all stickers and just makes a
    // new book.
    list.resize(std::min(list.size(), stickers));
    auto& window = *book().object;
    // The old book holds these references, so they are copied before it is destroyed and handed to
    // the new one before its first frame.
    const auto places = book().stickerHolderList;
    const auto tabTemplate = book().inactivePageTabPrefab;
    const auto tabs = book().pageTabLayout, openTab = book().activePageTab;
    destroyNow(Ref<Component>(&book()));
    window.setActive(true);
    const auto made = window.add<StickerBookPopUp>();
    made->stickerHolderList = places;
    made->inactivePageTabPrefab = tabTemplate;
    made->pageTabLayout = tabs;
    made->activePageTab = openTab;
    frame();
  }
  int placesShown() {
    int shown = 0;
    for (int i = 1; i <= 6; ++i) shown += findObject("Place " + std::to_string(i)) ? 1 : 0;
    return shown;
  }
};

// A child who opens the album for the first time must see the first sticker that it got.
TEST_F(StickerBookTest, OpensAtTheStickersThatComeFirst) {
  sticker("moon lamp")->state = State::Viewed;
  open();
  bool isSeen = false;
  // A place that is switched off may still hold a sticker, so holding it is not enough.
  for (auto& place : book().stickerHolderList) isSeen |= place->object->isActiveInHierarchy() && place->GetSticker() == sticker("moon lamp");
  EXPECT_TRUE(isSeen);
}

TEST_F(StickerBookTest, PagesFollowEachOtherInACircle) {
  // Ten stickers on pages of six make two pages, with six and four places. Going back from page 0
  // therefore leads to page 1, and going on from there to page 0.
  replaceBook(10);
  book().Open();
  run(1);
  ASSERT_EQ(book().GetPageCount(), 2);
  EXPECT_EQ(placesShown(), 6);
  book().ClickArrowPrev();
  EXPECT_EQ(book().GetActivePage(), 1);
  EXPECT_EQ(placesShown(), 4);
  book().ClickArrowNext();
  EXPECT_EQ(book().GetActivePage(), 0);
  // Without stickers there is nothing to circle through, yet the arrows must leave the book open.
  replaceBook(0);
  book().Open();
  run(1);
  book().ClickArrowNext();
  book().ClickArrowPrev();
  EXPECT_TRUE(book().isOpen());
  EXPECT_EQ(placesShown(), 0);
}

TEST_F(StickerBookTest, ANewStickerLandsAndPulsesUntilItHasBeenSeen) {
  book().ChangeStickerState(sticker("cat"), State::Collected);
  EXPECT_EQ(state("cat"), "1;1");
  open();
  // The sticker has landed during open(), which moves its record from 1 to 2.
  EXPECT_EQ(state("cat"), "1;2");
  const auto size = [&] { return place(1).transform->localScale().x; };
  // Two sizes taken 0.3 seconds apart differ only while the place pulses. Once the sticker is
  // viewed, the size must be exactly 1 again.
  const float before = size();
  run(0.3);
  EXPECT_NE(size(), before);
  hand.tap(place(2));  // this place has no sticker yet
  run(0.7);
  EXPECT_FALSE(findObject("Preview"));
  hand.tap(place(1));
  run(0.7);
  EXPECT_EQ(state("cat"), "1;3");
  ASSERT_TRUE(findObject("Preview"));
  EXPECT_EQ(thing("Card").get<UiRect>()->anchoredPosition().y, 0);
  EXPECT_EQ(size(), 1);
  hand.tap(thing("Preview"));
  hand.tap(thing("Preview"));  // a card that is closing ignores taps
  run(0.7);
  EXPECT_FALSE(findObject("Preview"));
  EXPECT_EQ(size(), 1);
}

TEST_F(StickerBookTest, WhatIsInterruptedHappensTheNextTime) {
  book().ChangeStickerState(sticker("cat"), State::Collected);
  book().ChangeStickerState(sticker("dog"), State::Waiting);
  book().Open();
  // Too short for the landing. Whether the page turns or the book closes, the record must stay at
  // 1, so that the sticker lands at the next chance.
  run(0.1);
  book().ClickTab(1);  // turns the page before the sticker has landed
  run(1);
  EXPECT_EQ(state("cat"), "1;1");
  book().ClickTab(0);
  run(0.1);
  book().Close();
  run(1);
  EXPECT_EQ(state("cat"), "1;1");
  EXPECT_FALSE(book().object->isActiveItself());

  open();
  EXPECT_EQ(state("cat"), "1;2");
  EXPECT_TRUE(book().OnStickerHolderClick(sticker("cat")));
  EXPECT_FALSE(book().OnStickerHolderClick(sticker("dog")));  // another finger has already opened a sticker
  EXPECT_EQ(state("dog"), "2;2");
  run(0.1);
  // Closes the book while the cat's card is still opening. The card must not be left over when the
  // book opens again.
  book().Close();
  run(1);
  open();
  EXPECT_FALSE(findObject("Preview"));
}

TEST_F(StickerBookTest, AFilmUnlocksTheStickerThatWasTapped) {
  // Films take a while to become available, and without one the tap on the kite could not start
  // anything.
  ASSERT_TRUE(runUntil([] { return AdServices::RewardedAdsEnabled(); }, 20));
  open();
  book().ClickTab(2);
  const auto kite = Hand::pointOf(place(4));
  ASSERT_EQ(book().stickerHolderList[3]->GetSticker(), sticker("kite"));
  EXPECT_TRUE(book().stickerHolderList[3]->adLockImage->isActiveInHierarchy());
  hand.tap(kite);
  EXPECT_EQ(sticker("kite")->state, State::Empty);
  // Another page now fills the places, so the reward must go to the sticker that was tapped and
  // not to the one that lies in its place.
  book().ClickTab(0);
  ASSERT_TRUE(runUntil([] { return sticker("kite")->state != State::Empty; }, 60));
  run(1);
  // Collected but not landed, since its page is not open. Turning to that page brings the record
  // to 2.
  EXPECT_EQ(state("kite"), "201;1");
  EXPECT_EQ(sticker("owl")->state, State::Empty);
  EXPECT_FALSE(TouchControls::Instance->touchesEnabled());  // the book still covers the house
  book().ClickTab(2);
  run(1);
  EXPECT_EQ(state("kite"), "201;2");
  book().Close();
  run(1);
  EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
}

// All pages share their places, so a finger would press a sticker that it has never seen.
TEST_F(StickerBookTest, APageThatTurnsEndsThePressesOfOtherFingers) {
  ASSERT_TRUE(runUntil([] { return AdServices::RewardedAdsEnabled(); }, 20));
  open();
  const auto kite = Hand::pointOf(place(4));
  // Once a finger that has barely touched, once one that has rested for a while.
  for (const double held : {0.05, 0.7}) {
    book().ClickTab(1);
    Input::fingerDown(1, kite);
    run(held);
    // A second finger turns the page, which puts the kite under the first one. Lifting that finger
    // must not start a film.
    hand.tap(thing("Page on"));
    ASSERT_EQ(book().stickerHolderList[3]->GetSticker(), sticker("kite"));
    Input::fingerUp(1, kite);
    run(0.1);
    EXPECT_FALSE(AdScreen::isUp() || findObject("AdOverlay")) << held;
  }
  // A fresh tap at the same point does work, so the silence above was not for want of a film.
  hand.tap(kite);
  EXPECT_TRUE(runUntil([] { return sticker("kite")->state != State::Empty; }, 60));
}

TEST_F(StickerBookTest, InThePaidEditionTheStickersOfTheFilmsLieInTheBook) {
  *AppConfig::bundle_id_postfix = AppConfig::BUNDLE_ID_POSTFIX_FULL;
  // The edition changes after the house has started, and the kite needs no tap and no film:
  // turning to its page is enough. The owl stays empty, so not every missing sticker is given
  // away.
  open();
  book().ClickTab(2);
  run(1);
  EXPECT_EQ(state("kite"), "201;2");
  EXPECT_EQ(sticker("owl")->state, State::Empty);
}

TEST_F(StickerBookTest, DamagedRecordsCostOnlyThemselves) {
  // Each text stands with the states of cat, dog and rabbit, whose numbers are 1, 2 and 3. In
  // "1;7|2;2|3;-1" the states 7 and -1 do not exist, so only the dog keeps its 2, which gives
  // "020".
  const std::map<std::string, std::string> cases{{"1;1|2;2|3;3", "123"}, {"", "000"},         {"1;7|2;2|3;-1", "020"},  {"1;1|2;2|3", "120"},
                                                 {"1;1|2", "100"},       {"|;;|2;2|", "020"}, {"999;1|x;1|3;3", "003"}, {"\xff\x01;;1;1|2;2", "020"}};
  for (auto& [text, expected] : cases) {
    // Otherwise a state from the case before could pass for one that was read.
    for (auto& sticker : ItemManager::Instance->stickerList) sticker->state = State::Empty;
    SavedData::SetString("StickerStateData", text);
    replaceBook(100);
    std::string states;
    for (auto* name : {"cat", "dog", "rabbit"}) states += std::to_string(static_cast<int>(sticker(name)->state));
    EXPECT_EQ(states, expected) << text;
  }
}

TEST_F(StickerBookTest, ClosedWindowsRest) {
  // Lets the movements from the start of the house settle before they are counted.
  run(2);
  for (auto* name : {"cat", "dog"}) book().ChangeStickerState(sticker(name), State::Waiting);
  const auto moving = [] {
    std::size_t windows = 0;
    // Counts only parts that are switched on, so the tiles and stickers of a closed window must
    // drop out.
    for (auto& part : findAll<Component>()) windows += part.as<EggUI>() || part.as<StickerUI>() ? 1 : 0;
    return windows;
  };
  const auto tweens = Tweens::count();
  open();
  EXPECT_GT(Tweens::count(), tweens);
  EXPECT_GT(moving(), 0u);
  book().Close();
  run(1);
  PetsCollectionUI::Instance->Open();
  run(1);
  PetsCollectionUI::Instance->Close();
  run(1);
  // Not an exact match, as movements of the house itself may have ended meanwhile.
  EXPECT_LE(Tweens::count(), tweens);
  EXPECT_EQ(moving(), 0u);
}
