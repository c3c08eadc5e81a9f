/*
 * Turns a page into plain text in one pass, without building a tree. The loop in plainTextOf looks
 * at the first character, lets a helper handle a tag, an entity or a letter, and cuts off what was
 * read. Each helper must therefore report at least one character, or the loop would not end.
 * Whitespace is folded as the text grows, by looking at its last character.
 */
#include "engine/java/HtmlText.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <charconv>

namespace engine {
namespace {

std::string lower(std::string_view text) {
  std::string result(text);
  // The cast matters because std::tolower is undefined for negative values, which bytes above 127
  // can have as char.
  for (auto& c : result) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  return result;
}

// Writes the code as UTF-8 in one to four bytes; 0x20AC, the euro sign, becomes E2 82 AC. The
// caller has already ruled out invalid codes.
void appendCharacter(std::string& text, unsigned code) {
  if (code < 0x80) {
    text += static_cast<char>(code);
  } else if (code < 0x800) {
    text += {static_cast<char>(0xC0 | code >> 6), static_cast<char>(0x80 | (code & 63))};
  } else if (code < 0x10000) {
    text += {static_cast<char>(0xE0 | code >> 12), static_cast<char>(0x80 | (code >> 6 & 63)), static_cast<char>(0x80 | (code & 63))};
  } else {
    text += {static_cast<char>(0xF0 | code >> 18), static_cast<char>(0x80 | (code >> 12 & 63)), static_cast<char>(0x80 | (code >> 6 & 63)),
             static_cast<char>(0x80 | (code & 63))};
  }
}

// Adds the character that an entity such as "&amp;" stands for. An unknown entity stays as it was written. Returns how
// much of `html` was read.
std::size_t appendEntity(std::string& text, std::string_view html) {
  constexpr std::array<std::pair<std::string_view, std::string_view>, 6> known{
      {{"amp", "&"}, {"lt", "<"}, {"gt", ">"}, {"quot", "\""}, {"apos", "'"}, {"nbsp", " "}}};
  // The semicolon must be among the first 12 characters, so a lone "&" does not pair with one far
  // behind it.
  const auto end = html.substr(0, 12).find(';');
  if (end != std::string_view::npos) {
    const auto name = html.substr(1, end - 1);
    for (auto& [entity, meaning] : known) {
      if (name != entity) continue;
      text += meaning;
      return end + 1;
    }
    const bool hexadecimal = name.starts_with("#x");
    // The limit keeps substr from throwing on "&;", whose name is empty.
    const auto digits = name.substr(std::min<std::size_t>(hexadecimal ? 2 : 1, name.size()));
    unsigned code = 0;
    const auto read = std::from_chars(digits.data(), digits.data() + digits.size(), code, hexadecimal ? 16 : 10);
    // Zero, surrogates and codes above 0x10FFFF are no characters that can be written.
    const bool valid = code > 0 && code < 0x110000 && (code < 0xD800 || code > 0xDFFF);
    // All digits must be read: "&#65;" adds "A" and returns 5, while "&#65b;" stays as written.
    if (name.starts_with('#') && read.ec == std::errc() && read.ptr == digits.data() + digits.size() && valid) {
      appendCharacter(text, code);
      return end + 1;
    }
  }
  text += '&';
  return 1;
}

bool startsParagraph(const std::string& tag) {
  constexpr std::array<std::string_view, 14> kinds{"p", "div", "br", "li", "tr", "h1", "h2", "h3", "h4", "h5", "ul", "ol", "table", "title"};
  return std::find(kinds.begin(), kinds.end(), tag) != kinds.end();
}

// A run of whitespace becomes one space, and none is added at the start of the text or of a line.
void appendLetter(std::string& text, char letter) {
  if (!std::isspace(static_cast<unsigned char>(letter)))
    text += letter;
  else if (!text.empty() && text.back() != ' ' && text.back() != '\n')
    text += ' ';
}

// Adjacent tags such as "</p><p>" start only one new line, and the text never begins with an empty
// one.
void startLine(std::string& text) {
  while (text.ends_with(' ')) text.pop_back();
  if (!text.empty() && !text.ends_with('\n')) text += '\n';
}

// Returns "p" for "<p class=x>" and for "</P>".
std::string nameOfTag(std::string_view markup) {
  const std::size_t start = markup.starts_with("</") ? 2 : 1;
  return lower(markup.substr(start, markup.find_first_of(" \t\r\n/>", start) - start));
}

// The length of a tag. Comments, scripts and styles are skipped with all their text, which no reader sees.
std::size_t lengthOfMarkup(std::string_view markup, const std::string& tag) {
  std::string_view end = ">";
  if (markup.starts_with("<!--")) end = "-->";
  if (tag == "script") end = "</script>";
  if (tag == "style") end = "</style>";
  // Only the page's character is lowered, since the endings are lower case already; "</SCRIPT>"
  // matches too.
  const auto same = [](unsigned char a, unsigned char b) { return std::tolower(a) == b; };
  const auto found = std::search(markup.begin(), markup.end(), end.begin(), end.end(), same);
  // Markup that is never closed swallows the rest of the page.
  return found == markup.end() ? markup.size() : static_cast<std::size_t>(found - markup.begin()) + end.size();
}

}  // namespace

// For example, "<p>A&amp;B</p><p> C" gives "A&B" and "C" on two lines.
std::string plainTextOf(std::string_view html) {
  std::string text;
  while (!html.empty()) {
    if (html[0] == '<') {
      const auto tag = nameOfTag(html);
      if (startsParagraph(tag)) startLine(text);
      html.remove_prefix(lengthOfMarkup(html, tag));
    } else if (html[0] == '&') {
      html.remove_prefix(appendEntity(text, html));
    } else {
      appendLetter(text, html[0]);
      html.remove_prefix(1);
    }
  }
  while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back()))) text.pop_back();
  return text;
}

}  // namespace engine
