#pragma once

// All that the game and the page's scripts (site/) say to each other. Texts and bytes are passed as place and
// length in the game's memory; where the answer is a text, `into` is a std::string that the page fills (see
// `space` in PageHost.cpp).
#define FROM_PAGE(name) __attribute__((import_module("page"), import_name(#name)))
#define FOR_PAGE(name) __attribute__((export_name(#name), used))

extern "C" {
FROM_PAGE(paint) void pagePaint(const float* commands, int count);  // see canvas/Commands.h
FROM_PAGE(shape) void pageShape(int id, const float* description, int count);

FROM_PAGE(picture) int pagePicture(int surface, const char* name, int length);  // for tests, which look at it

FROM_PAGE(time) double pageTime();    // steady seconds
FROM_PAGE(clock) double pageClock();  // seconds since 1970
FROM_PAGE(log) void pageLog(const char* text, int length);

FROM_PAGE(read) int pageRead(const char* path, int length, void* into);
FROM_PAGE(write) int pageWrite(const char* path, int length, const char* bytes, int size);
FROM_PAGE(move) int pageMove(const char* from, int fromLength, const char* to, int toLength);
FROM_PAGE(erase) int pageErase(const char* path, int length);
FROM_PAGE(list) void pageList(const char* folder, int length, void* into);  // a line each
FROM_PAGE(keeps) int pageKeeps();

FROM_PAGE(play) int pagePlay(const void* sound, double seconds, double start, int times, double volume);
FROM_PAGE(stop) void pageStop(int handle);
FROM_PAGE(volume) void pageVolume(int handle, double volume);
FROM_PAGE(playing) int pagePlaying(int handle);
FROM_PAGE(position) double pagePosition(int handle);

FROM_PAGE(open) int pageOpen(const char* url, int length, const char* window, int windowLength);
FROM_PAGE(language) void pageLanguage(void* into);
FROM_PAGE(awake) void pageAwake();
FROM_PAGE(call) int pageCall(const char* script, int length, void* into);  // 0: the page has none
FROM_PAGE(parameter) void pageParameter(const char* name, int length, void* into);
FROM_PAGE(address) void pageAddress(void* into);
}
