# Sourced by ./play and ./test: makes sure that the programs and system libraries they need are there.

export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_CLI_UI_LANGUAGE=en

if ! command -v dotnet > /dev/null; then
    echo "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download" >&2
    exit 1
fi

# need_packages NAME ...: installs the Debian packages that are missing, or says what to type.
need_packages() {
    command -v dpkg-query > /dev/null || return 0

    # One question for all of them, since each takes 30 ms.
    local installed missing=() name
    installed=$(dpkg-query -W -f=' ${Package} ${Status}\n' "$@" 2> /dev/null) || true
    for name in "$@"; do
        [[ $installed == *" $name install ok installed"* ]] || missing+=("$name")
    done
    [ ${#missing[@]} -eq 0 ] && return 0

    if [ "$(id -u)" -eq 0 ]; then
        echo "Installing ${missing[*]} ..."
        { apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}"; } \
            > /tmp/tarvex-apt.log 2>&1 && return 0
        tail -n 5 /tmp/tarvex-apt.log >&2
    fi

    echo "Some system packages are missing. Please type: sudo apt-get install ${missing[*]}" >&2
    exit 1
}

# What the window needs at run time.
window_packages=(libgl1 libgl1-mesa-dri libx11-6 libxrandr2 libxinerama1 libxcursor1 libxi6 libasound2)
