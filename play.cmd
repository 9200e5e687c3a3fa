@echo off
rem Builds what is needed and opens the game. All options go to the game.
setlocal
set sdk=
for /f "tokens=1 delims=." %%v in ('dotnet --list-sdks 2^>nul') do if %%v geq 10 set sdk=%%v
if not defined sdk (
    echo The .NET 10 SDK is needed: https://dotnet.microsoft.com/download
    goto failed
)
if not exist "%~dp0src\Desktop\bin\Release\net10.0\Spirefold.exe" echo Building the game. The first time takes a minute or two.
dotnet build "%~dp0src\Desktop" -c Release -v q --nologo -tl:off
if errorlevel 1 goto failed
"%~dp0src\Desktop\bin\Release\net10.0\Spirefold.exe" %*
exit /b %errorlevel%

:failed
rem Opened by a click, the window would close before anybody has read it.
set "line=%cmdcmdline:"=%"
call set "rest=%%line:\%~nx0=%%"
if not "%line%"=="%rest%" pause
exit /b 1
